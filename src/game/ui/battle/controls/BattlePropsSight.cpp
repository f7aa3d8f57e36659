#include "game/ui/battle/controls/BattlePropsSight.h"

#include "app/events/BattleEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "game/battle/BattleGameDefined.h"
#include "game/esc/Entity.h"
#include "game/esc/components/StateSender.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/ControllerMove.h"

using State = Joystick::State;

std::shared_ptr<BattlePropsSight> BattlePropsSight::Create(Key key) { return std::make_shared<BattlePropsSight>(key); }

BattlePropsSight::BattlePropsSight(Key key) : BattleAimStick({key}) {}

void BattlePropsSight::SetData(const BattlePropsModule::Prop& prop) {
    Reset();
    _prop = prop;
}

bool BattlePropsSight::isThrown() const { return _prop && _prop->TypeUse() == BattleGameDefined::PropTypeUse::Throw; }

float BattlePropsSight::Reach() const { return isThrown() ? _prop->Range() : 0; }

// Only one aim at a time, be it of a prop or a gun.
bool BattlePropsSight::CanBegin() {
    if (!_prop) Toast::show("itemsAvailable");
    _stateC = ControllerMove::Controlled<component::StateSender>();
    return _prop && !_prop->IsCD() && _stateC && !_stateC->HasState(AllStateIndex::DragAim);
}

void BattlePropsSight::OnBegin() {
    _stateC->Push(AllStateIndex::DragAim);
    if (!isThrown()) return;
    EventManager::dispatchEvent(GamePropRange{.visible = true,
                                              .touchType = State::Began,
                                              .color = Colors::White,
                                              .rangeRadius = _prop->Range(),
                                              .sightRadius = _prop->Explosion(),
                                              .prop = _prop.get(),
                                              .node = this});
}

void BattlePropsSight::OnAim(Vec2 offset) {
    if (!isThrown()) return;
    EventManager::dispatchEvent(
        GamePropRange{.visible = true, .touchType = State::Moved, .point = offset, .node = this});
}

void BattlePropsSight::OnCancelChange(bool onCancel) {
    if (!isThrown()) return;
    const Color color = onCancel ? Colors::Red : Colors::White;
    EventManager::dispatchEvent(GamePropRange{.visible = true, .touchType = State::None, .color = color});
}

void BattlePropsSight::OnEnd() {
    _stateC->CleanState(AllStateIndex::DragAim);
    if (isThrown()) EventManager::dispatchEvent(GamePropRange{.visible = false, .touchType = State::Ended});
}

// The last use may have been confirmed only during this drag.
void BattlePropsSight::OnRelease() {
    if (!_prop->IsCD()) _prop->SendUsePropMsg();
}
