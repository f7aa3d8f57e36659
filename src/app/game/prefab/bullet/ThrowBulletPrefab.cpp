#include "app/game/prefab/bullet/ThrowBulletPrefab.h"

#include "app/game/prefab/bullet/types/BulletAllExplosion.h"
#include "engine/Sprite.h"

namespace classic {
namespace {
constexpr float HeightOfArc = 0.3F; // as a share of the throw's length
constexpr float TurnPerPoint = 1.5F;
} // namespace

ThrowBulletPrefab::ThrowBulletPrefab(const BulletParams& params, int skin) : MatchBullet(params) {
    _behaviour = std::make_unique<BulletAllExplosion>(*this);
    _sprite->setPicture(fmt::format("#shot_{}_1.png", skin));
}

void ThrowBulletPrefab::SetData(const BulletFlight& flight) {
    BulletFlight throwing = flight;
    const Vec2 way = flight.endPos.value_or(flight.start) - flight.start;
    throwing.rad = way.angle();
    throwing.distance = way.length();
    MatchBullet::SetData(throwing);
}

void ThrowBulletPrefab::Move() {
    MatchBullet::Move();
    const auto* launch = _entity->GetComponent<ActiveComponents::Launch>();
    const float flown = position().distanceTo(launch->start);
    const float share = std::min(1.F, flown / std::max(1.F, launch->distance));
    _sprite->setPosition({0, 4 * share * (1 - share) * HeightOfArc * launch->distance});
    _sprite->setRotation(flown * TurnPerPoint);
}

void ThrowBulletPrefab::OutRange() {
    _sprite->setPosition({});
    _sprite->setRotation(0);
    BulletAllExplosion(*this).OutHit();
}

} // namespace classic
