#include "game/prefab/brawler/overhead/AimRange.h"

#include <fmt/format.h>

#include "engine/Sprite.h"
#include "game/esc/components/Movement.h"
#include "game/ui/fight/AimStick.h"

namespace {
constexpr float RangeArt = 161, SightArt = 81; // radii of the pictures
constexpr float LockDistance = 10;
} // namespace

void AimRange::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    _sight = addChild(Sprite::create(fmt::format("#{}_sight.png", _art)));
    _circle = addChild(Sprite::create(fmt::format("#{}_range.png", _art)));
    setVisible(false);
}

void AimRange::Tint(Color color) {
    _sight->setColor(color);
    _circle->setColor(color);
}

void AimRange::SetRadii(float range, float sightRadius) {
    _circle->setScale(range / RangeArt);
    _sight->setScale(sightRadius / SightArt);
}

void AimRange::AimAt(std::optional<Vec2> target, float range, Node* stick) {
    _lock.reset();
    if (!target) return ConverToWordSightPoint({});
    Vec2 offset = *target - Owner().Get<component::Point>()->Get();
    if (offset.length() > range) offset = offset.normalized() * range;
    _lock = offset;
    if (auto* aimStick = dynamic_cast<AimStick*>(stick)) aimStick->PointAt(offset);
    ConverToWordSightPoint(offset);
}

void AimRange::_MoveSight(Vec2 offset) {
    if (_lock && _lock->distanceTo(offset) < LockDistance) return;
    _lock.reset();
    ConverToWordSightPoint(offset);
}
