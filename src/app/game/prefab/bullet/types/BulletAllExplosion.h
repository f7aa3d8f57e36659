// Bullets that explode on the first thing that they touch, and hurt everybody within the explosion. With a radius of 0
// they hurt only players on the spot.
#pragma once

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

class BulletAllExplosion : public BulletBehaviour {
public:
    explicit BulletAllExplosion(MatchBullet& bullet) : _bullet(bullet) {}

    void Hit() override;
    // Explodes where it is, though it has touched nothing.
    void OutHit();

    // --- Who is within the explosion: of the bullet itself, and of a player whom it has touched.

    std::vector<std::shared_ptr<Entity>> GetExplosionHitWallArray() const;
    std::vector<std::shared_ptr<Entity>> GetExplosionHitArray(const Entity& brawler) const;

protected:
    MatchBullet& _bullet;

private:
    void explode();
};

} // namespace classic
