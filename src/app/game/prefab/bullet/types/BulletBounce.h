// A bullet that bounces off walls like a ball, up to `bounces` times. Otherwise it explodes like any other.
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
