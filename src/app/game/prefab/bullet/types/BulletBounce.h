// A bullet that flies on when it meets a wall, as a ball would, so many times. Otherwise it explodes like any other.
#pragma once

#include "app/game/prefab/bullet/types/BulletAllExplosion.h"

namespace classic {

class BulletBounce : public BulletAllExplosion {
public:
    BulletBounce(MatchBullet& bullet, int bounces) : BulletAllExplosion(bullet), _bounces(bounces) {}

    void Hit() override;

private:
    void bounce();

    int _bounces;
};

} // namespace classic
