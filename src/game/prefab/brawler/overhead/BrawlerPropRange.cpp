#include "game/prefab/brawler/overhead/BrawlerPropRange.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "game/battle/items/BattlePropData.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "varogame/Joystick.h"

void BrawlerPropRange::AddElementCompoent(component::Element& elementC) {
    AimRange::AddElementCompoent(elementC);
    elementC.stateUpdate = true;
    listen<GamePropRange>(this, [this](const GamePropRange& event) { _OnStateChange(event); });
}

void BrawlerPropRange::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Dead || !enable) return;
    _prop = nullptr;
    Tint(Colors::White);
    setVisible(false);
}

void BrawlerPropRange::_OnStateChange(const GamePropRange& event) {
    if (event.touchType == Joystick::State::Moved && !_prop) return;
    setVisible(event.visible);
    if (event.color) Tint(*event.color);
    switch (event.touchType) {
        case Joystick::State::Began:
            return _OnBegan(event);
        case Joystick::State::Moved:
            _prop->SetAuto(false);
            return _MoveSight(event.point.value_or(Vec2{}));
        case Joystick::State::Ended:
            if (_prop) Settle();
            _prop = nullptr;
            return;
        case Joystick::State::None:
            return;
    }
}

void BrawlerPropRange::_OnBegan(const GamePropRange& event) {
    _prop = event.prop;
    SetRadii(event.rangeRadius, event.sightRadius);
    const Vec2 own = Owner().Get<component::Point>()->Get();
    const float reach = event.rangeRadius + event.sightRadius;
    AimAt(BattleAutoAimSystem::NearestEnemy(*Owner().Get<component::Brawler>(), own, reach), event.rangeRadius,
          event.node);
    _prop->SetAuto(true);
}

// Without an offset there is no target, and the prop refuses to be thrown.
void BrawlerPropRange::ConverToWordSightPoint(Vec2 offset) {
    _sight->setPosition(offset);
    const Vec2 point = offset == Vec2{} ? Vec2{} : Owner().Get<component::Point>()->Get() + offset;
    _prop->SetThrowPoint(point.x, point.y);
}
