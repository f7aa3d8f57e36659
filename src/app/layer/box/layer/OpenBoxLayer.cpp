#include "app/layer/box/layer/OpenBoxLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/box/layer/OpenBoxResult.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/skeleton/Skeleton.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr float BoxBelowCentre = 190;
constexpr float BoxScale = 1.3f;
constexpr Color FlashColor{178, 234, 239};

std::string_view boxSkin(int boxType) {
    switch (boxType) {
        case 2:
        case 3:
        case 5:
            return "dbox";
        case 4:
            return "cjbox";
    }
    return "xbox";
}

} // namespace

int OpenBoxLayer::TypeOf(int boxId) {
    switch (boxId) {
        case ShopDefinition::SmallBox:
            return 1;
        case ShopDefinition::BigBox:
            return 2;
        case ShopDefinition::SuperBox:
            return 4;
    }
    return 0;
}

void OpenBoxLayer::Open(int boxId, OpenBoxDefined::RewardMessage reward) {
    if (!OpenBoxDefined::haveCards(reward.rewards)) {
        showRewards(rewardEntries(reward.rewards));
        reward.rewards.clear();
    }
    G_ViewManager::Push(Create(TypeOf(boxId), reward));
}

OpenBoxLayer::OpenBoxLayer(int boxType, const OpenBoxDefined::RewardMessage& reward)
    : RewardChainView(reward), _boxType(boxType) {}

void OpenBoxLayer::_Begin() {
    if (_boxType > 0) {
        _AddBox();
    } else {
        ShowBonusesLayer();
    }
    if (GuideManager::NextGuideType() == GuideManager::Types::FragmentBox) {
        GuideManager::NextStep();
        GuideManager::Play();
    }
}

void OpenBoxLayer::_AddBox() {
    _box = addChild(Skeleton::create("spine/mainUI/box_animation"),
                    {.at = Director::center() - Vec2{0, BoxBelowCentre}, .scale = BoxScale});
    _box->setSkin(boxSkin(_boxType));
    _box->play("start", false);
    _openButton = addChild(ButtonFactory::touchFullScreenButton([this] { _OpenBox(); }),
                           {.at = Director::center(), .name = "openBox"});
    _openButton->setVisible(false);
    _box->onComplete([this](const SkeletonEvent& event) {
        if (event.animation != "start") return;
        _box->play("load", true);
        _openButton->setVisible(true);
    });
    pushEventListener<OPEN_BOX>([this] { _OpenBox(); });
    onBackKey(*this, [this] {
        if (_openButton->isVisible()) _OpenBox();
    });
    playEffect(localSound("effect_open_box1"));
}

void OpenBoxLayer::_OpenBox() {
    using namespace Actions;
    if (std::exchange(_isOpened, true)) return;
    playEffect(localSound("effect_open_box2"));
    _openButton->setVisible(false);
    _box->play("end", false);
    const auto flash = addChild(ColorRect::create(FlashColor, Director::size())); // beneath the first card
    flash->setOpacity(0);
    flash->runAction(
        sequence({delay(0.7f), fadeIn(0.3f), call([this] { ShowBonusesLayer(); }), fadeOut(0.3f), removeSelf()}));
}

std::shared_ptr<BaseOpenBox> OpenBoxLayer::_CreateLayer(const RewardItem& item) const {
    if (item.type != OpenBoxDefined::ItemTypes::Dance) return RewardChainView::_CreateLayer(item);
    return GetDance::Create({OpenBoxDefined::GetBrawlerInfoByDanceId(item.id).brawler, item.id});
}

void OpenBoxLayer::_OnCard(const RewardItem& item) {
    if (_clickCallFunc) _clickCallFunc(&item);
}

void OpenBoxLayer::_OnEnd() {
    if (_clickCallFunc) _clickCallFunc(nullptr);
    if (_boxType <= 0 || _data.all.empty()) return removeFromParent();
    addChild(OpenBoxResult::Create(_data, [this] { removeFromParent(); }), Director::center(), ResultZ);
}
