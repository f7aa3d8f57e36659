#include "game/prefab/brawler/overhead/BrawlerPickupEquipTextAni.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/tables/GameData.h"

namespace {

namespace Items = BattleGameDefined::ItemTypes;

constexpr Color PickupGreen{0, 255, 0};
constexpr float NoticeGap = 0.5f, RiseTime = 0.8f;
constexpr float RiseHeight = 60;

struct Fitting {
    int type;
    const char* key;
    int factor; // for the value in the text
    const char* unit;
};
constexpr Fitting Fittings[] = {
    {Items::Muzzle, "damage", 1, "%"},  {Items::Sight, "crit", 1, "%"},        {Items::Helmet, "hp+", 1, ""},
    {Items::Vest, "reduction", 1, "%"}, {Items::Shoes, "movespeed", 100, "%"}, {Items::Clip, "bomb", 100, "%"},
};

} // namespace

void BrawlerPickupEquipTextAni::_Build() {
    _PlaceAt(Data<element::EquipProperty>().pos);
    _root = addChild(Node::create());
    listen<BattlePickupItem>(this, [this](const BattlePickupItem& event) { _OnBattleItemsUpdate(*event.data); });
}

void BrawlerPickupEquipTextAni::_OnBattleItemsUpdate(const PickupNotice& notice) {
    if (notice.userId != Owner().Get<component::Brawler>()->userId) return;
    const CarriedItem& item = notice.item;
    if (item.source && item.type <= Items::Bandage) addNoticeTip(getValue(*item.source), PickupGreen);
}

std::string BrawlerPickupEquipTextAni::getValue(const MapItemData& source) {
    if (source.type == Items::Bandage) return i18n::text("bandage");
    if (source.type == Items::Gun) return i18n::text("pickedup") + i18n::getBattleItemName(source.id);
    const auto* fitting = std::ranges::find(Fittings, source.type, &Fitting::type);
    if (fitting == std::end(Fittings) || source.value <= 0) return {};
    return fmt::format("{}{:.14g}{}", i18n::text(fitting->key), source.value * fitting->factor, fitting->unit);
}

void BrawlerPickupEquipTextAni::addNoticeTip(const std::string& text, Color colour) {
    if (_isStarting) {
        _waiting.push_back({text, colour});
        return;
    }
    _isStarting = true;
    _root->after(NoticeGap, [this] {
        _isStarting = false;
        if (_waiting.empty()) return;
        const Notice next = _waiting.front();
        _waiting.pop_front();
        addNoticeTip(next.text, next.colour);
    });
    _Play({text, colour});
}

void BrawlerPickupEquipTextAni::_Play(const Notice& notice) {
    using namespace Actions;
    const auto container = _root->addChild(Node::create(), {.scale = 0, .z = 100});
    for (const bool isLeft : {false, true}) {
        const auto half =
            container->addChild(Sprite::create("#match_bg.png"), {.anchor = isLeft ? Anchor::Right : Anchor::Left});
        half->setScale(0.45f, 0.5f);
        half->setFlippedX(isLeft);
        half->runAction(sequence({delay(0.5f), fadeOut(RiseTime)}));
    }
    container
        ->addChild(
            Label::create({.text = notice.text, .size = 25, .color = notice.colour, .outline = {Colors::Black, 1}}))
        ->runAction(sequence({delay(0.4f), fadeOut(RiseTime)}));
    container->cascadeOpacityThroughout();
    container->runAction(sequence({parallel({ease(Ease::BackOut, scaleTo(0.3f, 1)), delay(0.4f)}),
                                   moveBy(RiseTime, {0, RiseHeight}), removeSelf()}));

    for (int i = 0; i < 4; ++i) {
        const auto mark =
            _root->addChild(Sprite::create("#pick_up.png"), {.at = Vec2{0, -150}, .anchor = Anchor::Bottom, .z = 100});
        mark->setOpacity(200);
        mark->runAction(sequence({delay(0.07f * static_cast<float>(i)), moveBy(0.1f, {0, RiseHeight}), removeSelf()}));
    }
}
