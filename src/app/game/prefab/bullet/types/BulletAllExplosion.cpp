#include "app/game/prefab/bullet/types/BulletAllExplosion.h"

#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "engine/physics/Physics.h"

namespace classic {
namespace {

constexpr float WidthOfBlast = 1.3F;
constexpr Vec2 BrawlerCentre{0, 10};

std::vector<std::shared_ptr<Entity>> entitiesIn(const Rect& area) {
    std::vector<std::shared_ptr<Entity>> found;
    const PhysicsFilter filter{.group = GameDefined::Groups::Bullet, .layers = GameDefined::Layers::Bullet_All};
    Physics::queryRect(area, filter, [&](PhysicsBody& body) {
        if (Entity* entity = EntityOf(body)) found.push_back(entity->shared_from_this());
        return true;
    });
    return found;
}

Vec2 placeOf(const Entity& entity) {
    const auto* position = entity.GetComponent<ActiveComponents::Position>();
    return {position->x, position->y};
}

float radiusOf(const Entity& bullet) { return std::max(1.F, bullet.GetComponent<ActiveComponents::Explosion>()->r); }

} // namespace

void BulletAllExplosion::Hit() {
    Entity& entity = _bullet.GetEntity();
    auto* shot = entity.GetComponent<ActiveComponents::Bullet>();
    if (shot->hitArray.empty()) return;
    shot->hit = false;
    if (const auto first = shot->hitArray.front().lock()) {
        if (const auto* brawler = BulletLogic::BrawlerOf(*first)) {
            if (BulletLogic::CanAttack(brawler->id, shot->ownId)) {
                BulletLogic::SendHitArray(GetExplosionHitArray(*first), entity);
            }
        } else {
            BulletLogic::SendHitArray(GetExplosionHitWallArray(), entity);
        }
    }
    explode();
}

void BulletAllExplosion::OutHit() {
    BulletLogic::SendHitArray(GetExplosionHitWallArray(), _bullet.GetEntity());
    explode();
}

void BulletAllExplosion::explode() {
    _bullet.GetEntity().RemoveCompont<ActiveComponents::Launch>();
    _bullet.PlayExposionAnimate();
}

std::vector<std::shared_ptr<Entity>> BulletAllExplosion::GetExplosionHitWallArray() const {
    const float r = radiusOf(_bullet.GetEntity());
    return entitiesIn(Rect::around(placeOf(_bullet.GetEntity()), {WidthOfBlast * r, r}));
}

std::vector<std::shared_ptr<Entity>> BulletAllExplosion::GetExplosionHitArray(const Entity& brawler) const {
    const float r = radiusOf(_bullet.GetEntity());
    return entitiesIn(Rect::around(placeOf(brawler) + BrawlerCentre, {r, r}));
}

} // namespace classic
