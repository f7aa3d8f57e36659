#include "game/ui/battle/controls/BattlDragRangeView.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/controls/BattleDragRangeSight.h"
#include "game/ui/battle/controls/BattleGunRangeSight.h"

namespace {

constexpr float RangeArtRadius = 161;
constexpr Vec2 FlashCancelPlace{-73, 265}; // from the stick

bool canBlink() {
    const auto* game = BattleGameModule::Current();
    if (!game || !game->HasFlowState(G_GameDefined::BattleState::Down)) return false;
    const BattleBrawlerPrefab* own = game->Brawlers().Get();
    if (!own || own->GetComponent<BattleFlashC>()->isCd.get()) return false;
    const auto& stateC = *own->GetComponent<component::StateSender>();
    return !stateC.HasState(AllStateIndex::Dying) && !stateC.HasState(AllStateIndex::Dead);
}

} // namespace

std::shared_ptr<BattlDragRangeView> BattlDragRangeView::Create() { return std::make_shared<BattlDragRangeView>(); }

BattlDragRangeView::BattlDragRangeView() : ViewContext("BattlDragRangeView") {}

void BattlDragRangeView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _AddFlashPictures();
    _AddFlashStick();
    _gunSight = Add(BattleGunRangeSight::Create());
    Keep(controller::receive<controller::TouchChange>(
        [this](const controller::TouchChange& message) { _gunSight->OnFMessage_TouchChange(message); }));
    Listen<BattleStateChange>(this, &BattlDragRangeView::_OnStateChange);
    Listen<GameBrawlerState>(this, &BattlDragRangeView::_OnBrawlerState);
    ScheduleUpdate();
    _OnUpdate(0);
}

void BattlDragRangeView::_AddFlashPictures() {
    _flash = Add(Node::create(), {.at = Director::center()});
    _arrow = _flash->addChild(Sprite::create("#battle_flash1.png"), {.anchor = Anchor::Left});
    _circle = _flash->addChild(Sprite::create("#prop_range.png"), {.scale = FlashDistance / RangeArtRadius});
    _flash->setVisible(false);
}

void BattlDragRangeView::_AddFlashStick() {
    const auto stick = BattleDragRangeSight::Create();
    stick->RegisterEvents({
        .SetVisible =
            [this](bool visible) {
                if (_flash) _flash->setVisible(visible);
            },
        .SetRotation = [this](float rad) { _arrow->setRotation(-toDegrees(rad)); },
        .OnClick =
            [](float rad) { EventManager::dispatchEvent(BattleSendFlash{.distance = FlashDistance, .radian = rad}); },
        .SetCancelColor =
            [this](Color color) {
                _arrow->setColor(color);
                _circle->setColor(color);
            },
    });
    stick->SetCancelPos(FlashCancelPlace.x, FlashCancelPlace.y);
    _stick = Add(stick, {.at = BattleGameControllerView::At(BattleGameControllerView::BlinkPlace)});
}

void BattlDragRangeView::_OnUpdate(float) {
    if (canBlink() == _stick->IsEnable()) return;
    _stick->IsEnable() ? _stick->Disable() : _stick->Enable();
}

void BattlDragRangeView::_OnStateChange(const BattleStateChange& event) {
    if (event.enable && event.state != G_GameDefined::BattleState::Down) _Reset();
}

void BattlDragRangeView::_OnBrawlerState(const GameBrawlerState& event) {
    if (event.state == AllStateIndex::Dying || event.state == AllStateIndex::Dead) _Reset();
}

void BattlDragRangeView::_Reset() {
    _stick->Reset();
    _gunSight->Reset();
}
