// A thrown bullet: it goes over everybody's head in a high arc, and explodes where it was aimed.
#pragma once

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

class ThrowBulletPrefab : public MatchBullet {
public:
    static std::shared_ptr<ThrowBulletPrefab> Create(const BulletParams& params, int skin) {
        return std::make_shared<ThrowBulletPrefab>(params, skin);
    }

    ThrowBulletPrefab(const BulletParams& params, int skin);

    void SetData(const BulletFlight& flight) override;
    // In the air it touches nobody.
    void BodyAddTo(Node& /*root*/) override {}

    void Move() override;
    void OutRange() override;
};

} // namespace classic
