#include "game/prefab/brawler/overhead/BrawlerPropRange.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Sprite.h"
#include "game/battle/items/BattlePropData.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "game/ui/battle/controls/BattleAimStick.h"

namespace {
constexpr float ThrowArtRadius = 161, BlastArtRadius = 81;
constexpr float ThrowLockDistance = 10;
} // namespace

void BrawlerPropRange::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    _sight = addChild(Sprite::create("#prop_sight.png"));
    _circle = addChild(Sprite::create("#prop_range.png"));
    setVisible(false);
    listen<GamePropRange>(this, [this](const GamePropRange& event) { _OnStateChange(event); });
}

void BrawlerPropRange::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::Dead || !enable) return;
    _prop = nullptr;
    tint(Colors::White);
    setVisible(false);
}

void BrawlerPropRange::tint(Color color) {
    _sight->setColor(color);
    _circle->setColor(color);
}

void BrawlerPropRange::_OnStateChange(const GamePropRange& event) {
    if (event.touchType == Joystick::State::Moved && !_prop) return;
    setVisible(event.visible);
    if (event.color) tint(*event.color);
    switch (event.touchType) {
        case Joystick::State::Began:
            return _OnBegan(event);
        case Joystick::State::Moved:
            _prop->SetAuto(false);
            return _MoveSight(event.point.value_or(Vec2{}));
        case Joystick::State::Ended:
            _prop = nullptr;
            return;
        case Joystick::State::None:
            return;
    }
}

void BrawlerPropRange::_OnBegan(const GamePropRange& event) {
    _prop = event.prop;
    _range = event.rangeRadius;
    _sightRadius = event.sightRadius;
    if (_range > 0) _circle->setScale(_range / ThrowArtRadius);
    _sight->setScale(_sightRadius / BlastArtRadius);
    _ThrowAutoSight(event.node);
    _prop->SetAuto(true);
}

void BrawlerPropRange::_ThrowAutoSight(Node* stick) {
    _lock.reset();
    const Vec2 own = Owner().Get<component::Point>()->Get();
    const std::optional<Vec2> target =
        BattleAutoAimSystem::NearestEnemy(*Owner().Get<component::Brawler>(), own, _range + _sightRadius);
    if (!target) return ConverToWordSightPoint({});

    Vec2 offset = *target - own;
    if (offset.length() > _range) offset = offset.normalized() * _range;
    _lock = offset;
    if (auto* aimStick = dynamic_cast<BattleAimStick*>(stick); aimStick && _range > 0) {
        const Vec2 knob = offset * (BattleAimStick::RADIUS / _range);
        aimStick->SetSight(knob.x, knob.y);
    }
    ConverToWordSightPoint(offset);
}

void BrawlerPropRange::_MoveSight(Vec2 offset) {
    if (_lock && _lock->distanceTo(offset) < ThrowLockDistance) return;
    _lock.reset();
    ConverToWordSightPoint(offset);
}

// Without an offset there is no target, and the prop refuses to be thrown.
void BrawlerPropRange::ConverToWordSightPoint(Vec2 offset) {
    _sight->setPosition(offset);
    const Vec2 point = offset == Vec2{} ? Vec2{} : Owner().Get<component::Point>()->Get() + offset;
    _prop->SetThrowPoint(point.x, point.y);
}
