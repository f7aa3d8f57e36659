// A burst of fire: it spreads as it flies, through players and walls, and dies out at its range.
#pragma once

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

class FireBulletPrefab : public MatchBullet {
public:
    static std::shared_ptr<FireBulletPrefab> Create(const BulletParams& params) {
        return std::make_shared<FireBulletPrefab>(params);
    }

    explicit FireBulletPrefab(const BulletParams& params);

    void Move() override;
    void OutRange() override { removeFromParent(); }
};

} // namespace classic
