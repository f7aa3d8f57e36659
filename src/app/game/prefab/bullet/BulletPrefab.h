// A bullet that flies straight, until it meets somebody or a wall.
#pragma once

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

class BulletPrefab : public MatchBullet {
public:
    static std::shared_ptr<BulletPrefab> Create(const BulletParams& params) {
        return std::make_shared<BulletPrefab>(params);
    }

    explicit BulletPrefab(const BulletParams& params);

    void OutRange() override;
};

} // namespace classic
