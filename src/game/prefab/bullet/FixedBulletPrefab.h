// A strike at a chosen point, often after a warning or a throw. Set its points before SetLauncher: it lands at the one
// set last.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class FixedBulletPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<FixedBulletPrefab> Create() { return std::make_shared<FixedBulletPrefab>(); }
    FixedBulletPrefab()
        : BaseBulletPrefab("FixedBulletPrefab", {G_ELEMENT_TYPES::Warn, G_ELEMENT_TYPES::FixedBullet}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    void SetStartPoint(float x, float y) override;
    void SetEndPoint(float x, float y);
    std::optional<Vec2> EndPoint() const { return _endPoint; }

private:
    std::optional<Vec2> _endPoint;
};
