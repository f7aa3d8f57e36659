// Bullets that fly on through players, and hurt each of them once.
#pragma once

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

// Stops at walls.
class BulletThrough : public BulletBehaviour {
public:
    explicit BulletThrough(MatchBullet& bullet);
    void Hit() override;

private:
    MatchBullet& _bullet;
};

// Flies through walls too.
class BulletThroughAll : public BulletBehaviour {
public:
    explicit BulletThroughAll(MatchBullet& bullet);
    void Hit() override;

private:
    MatchBullet& _bullet;
};

} // namespace classic
