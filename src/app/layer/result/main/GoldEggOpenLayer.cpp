#include "app/layer/result/main/GoldEggOpenLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/package/PackageDataManager.h"
#include "app/layer/package/PackageLayer.h"
#include "app/layer/skin/data/SkinDefinition.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/scenes/MainScene.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr std::array EggSheets{"plist/ui_openbox", "plist/ui_gold_egg"};
constexpr size_t Pedestals = 2;
constexpr float PedestalPitch = 191 + 63;
constexpr int EggZ = 1, LightZ = 2, FlashZ = 10;
// At this level the bag isn't open yet.
constexpr int LevelWithoutDetails = 2;

// Plays the numbered frames once, fades out and removes itself.
std::shared_ptr<Sprite> createFlare(const std::string& pattern, int frames, float frameTime, float fade) {
    using namespace Actions;
    Animation run = Animation::numbered(pattern, 1, frames, frameTime);
    const auto sprite = Sprite::create(run.frames.front());
    sprite->runAction(sequence({Actions::animate(std::move(run)), fadeOut(fade), removeSelf()}));
    return sprite;
}
} // namespace

GoldEggOpenLayer::GoldEggOpenLayer(const Data& data) : _data(data) {
    for (const char* sheet : EggSheets) Pictures::loadSheet(sheet);
    _addBg();
    _AddItems();
    if (data.curBoxNum > 0) _AddEggsLeft();
    _Start();
}

void GoldEggOpenLayer::_AddItems() {
    const size_t count = std::min(_data.rewards.size(), Pedestals);
    for (size_t i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * PedestalPitch;
        const auto item = addChild(TreasureItem::create(_data.rewards[i]), Director::center() + Vec2{x, 40});
        item->registerGotoEventHandler(
            [this](const record::BoxItem&, const TreasureItem::Info& info) { _OnGoto(info); });
        // The detail button leads to pages of the first generation's lobby.
        if (UserInfo::getLevel() == LevelWithoutDetails || !Globe::get<classic::MainScene>()) item->removeDetail();
        _items.push_back(item);
    }
}

void GoldEggOpenLayer::_AddEggsLeft() {
    const std::string left = fmt::format("{}x{}", i18n::text("have_egg_more"), _data.curBoxNum);
    _numberLabel = addChild(label(ReadyText(left), {26, Colors::White, 2, Colors::Black}, 400),
                            Director::center() + Vec2{0, -200});
    _oneMoreButton = addChild(ButtonFactory::createNormalYellowLabelButton(248, "one_more", [this] { _OnOneMore(); }),
                              {.at = Director::center() + Vec2{0, -270}, .name = "one_more"});
    for (Node* node : {_numberLabel.get(), static_cast<Node*>(_oneMoreButton.get())}) {
        node->cascadeOpacityThroughout();
        node->setVisible(false);
        node->setOpacity(0);
    }
}

void GoldEggOpenLayer::_Start() {
    using namespace Actions;
    const auto egg = addChild(Sprite::create("#gold_egg.png"), Director::center(), EggZ);
    egg->runAction(sequence({delay(0.2f), repeat(sequence({rotateTo(0.05f, -6), rotateTo(0.05f, 6)}), 5)}));
    playEffect(localSound("effect_egg_open"));
    after(0.2f, [egg = egg.get()] {
        const auto cracks =
            egg->addChild(Sprite::create("#gold_egg_ef_1.png"), Vec2{egg->width() / 2, egg->height() / 2});
        cracks->runAction(Actions::animate(Animation::numbered("gold_egg_ef_%d.png", 1, 2, 0.3f)));
    });
    after(0.8f, [this, egg] {
        egg->removeFromParent();
        _Burst();
    });
    for (size_t i = 0; i < _items.size(); ++i) {
        after(1 + 0.2f * static_cast<float>(i), [this, i] { _SendLight(*_items[i]); });
    }
    after(1.8f, [this] { _ShowNames(); });
    after(2.3f, [this] {
        if (_data.curBoxNum > 0) {
            _isEnableClose = true;
        } else {
            _finishAllActions();
        }
    });
}

void GoldEggOpenLayer::_Burst() {
    using namespace Actions;
    addChild(ColorRect::create(Colors::White, Director::size()), FlashZ)
        ->runAction(sequence({fadeOut(0.3f), removeSelf()}));
    const auto mask = addChild(Sprite::create("#openbox_mask_bg.png"), Director::center(), FlashZ);
    mask->setScale(Director::size().width / 445);
    mask->runAction(sequence({fadeOut(0.5f), removeSelf()}));
    addChild(createFlare("gold_egg_open_ef_%d.png", 16, 0.06f, 0.1f),
             {.at = Director::center() - Vec2{0, 21}, .scale = 2.5f, .z = EggZ});
}

void GoldEggOpenLayer::_SendLight(TreasureItem& item) {
    const Vec2 middle = Director::center();
    const float side = item.position().x < middle.x ? -15.f : 15.f;
    addChild(createFlare(fmt::format("openbox_up_{}_%d.png", item.getColor()), 16, 0.05f, 0.01f),
             {.at = middle + Vec2{side, 220}, .scale = 2, .z = LightZ});
    after(0.91f, [this, &item, middle] {
        addChild(createFlare(fmt::format("openbox_down_{}_%d.png", item.getColor()), 16, 0.05f, 0.02f),
                 {.at = Vec2{item.position().x, middle.y + 230}, .scale = 2, .z = LightZ});
        item.fadeInShowCase();
        item.fadeInItem(0.04f);
        after(0.1f, [] { playEffect(localSound("effect_treasure_down")); });
    });
}

void GoldEggOpenLayer::_ShowNames() {
    for (const auto& item : _items) {
        item->fadeInName();
        item->fadeInDetail();
        item->fadeInOwn();
    }
    if (!_oneMoreButton) return;
    for (Node* node : {_numberLabel.get(), static_cast<Node*>(_oneMoreButton.get())}) {
        node->setVisible(true);
        node->runAction(Actions::fadeIn(0.5f));
    }
}

void GoldEggOpenLayer::_OnOneMore() {
    if (!_isEnableClose) return;
    PackageDataManager::useItem(GoldEgg);
    _OnClickClose();
}

void GoldEggOpenLayer::_OnGoto(const TreasureItem::Info& info) {
    using SeasonDefine::PrizesTypes, SkinDefinition::SkinTypes;
    classic::MainScene* lobby = Globe::get<classic::MainScene>();
    if (!lobby || !_isEnableClose) return;
    if (info.type == PrizesTypes::Flag || info.type == PrizesTypes::Umbrella) {
        const SkinTypes tab = info.type == PrizesTypes::Flag ? SkinTypes::Banner : SkinTypes::Parachute;
        SendCG_GET_ROLE_LIST();
        EventDataStatistics::event("clickSkin");
        DataManager::setSkinLayerTagInfo(static_cast<int>(tab), info.id);
    }
    _OnClickClose();
    if (info.type != PrizesTypes::Fragment && info.type != PrizesTypes::Trial) return;
    if (lobby->isExistenceLayer("PackageLayer")) return;
    lobby->pushLayer(std::make_shared<PackageLayer>());
    EventDataStatistics::event("clickPackage");
}

void GoldEggOpenLayer::onExit() {
    MainResultBaseLayer::onExit();
    for (const char* sheet : EggSheets) Pictures::removeSheet(sheet);
}
