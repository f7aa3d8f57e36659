#include "app/game/prefab/bullet/types/BulletBounce.h"

#include "game/utility/Obstacles.h"

namespace classic {
namespace {

// Reaches from the middle of a bullet that has just met a wall into that wall, at any speed.
constexpr float Ahead = 50;

bool isWallAhead(Vec2 ground, Vec2 way) {
    using namespace GameDefined;
    return Obstacles::areBetween(ground, ground + way, {.mask = CategoryBitmask::Wall, .layers = Layers::Wall});
}

bool isWall(const std::vector<std::weak_ptr<Entity>>& touched) {
    const auto first = touched.empty() ? nullptr : touched.front().lock();
    const auto* contact = first ? first->GetComponent<ActiveComponents::Contact>() : nullptr;
    return contact && contact->category == GameDefined::Categorys::Wall;
}

} // namespace

void BulletBounce::Hit() {
    isWall(_bullet.GetEntity().GetComponent<ActiveComponents::Bullet>()->hitArray) && _bounces > 0
        ? bounce()
        : BulletAllExplosion::Hit();
}

void BulletBounce::bounce() {
    const Entity& entity = _bullet.GetEntity();
    const auto* position = entity.GetComponent<ActiveComponents::Position>();
    const auto* launch = entity.GetComponent<ActiveComponents::Launch>();
    const auto* move = entity.GetComponent<ActiveComponents::Move>();
    const Vec2 at{position->x, position->y}, ground = _bullet.Ground();
    Vec2 way = Vec2::fromAngle(move->rad) * Ahead;
    // With no wall ahead, the bullet is already flying back, and only its tail has touched the wall's next stone.
    const bool isTail = !isWallAhead(ground, way);
    const bool isUpright = isWallAhead(ground, {way.x, 0}), isLevel = isWallAhead(ground, {0, way.y});
    if (!isTail) {
        --_bounces;
        way = {isUpright || !isLevel ? -way.x : way.x, isLevel || !isUpright ? -way.y : way.y};
    }
    _bullet.SetData({.speed = move->speed,
                     .rad = way.angle(),
                     .start = at,
                     .distance = launch->distance - at.distanceTo(launch->start),
                     .ownId = entity.GetComponent<ActiveComponents::Bullet>()->ownId,
                     .explosion = entity.GetComponent<ActiveComponents::Explosion>()->r});
}

} // namespace classic
