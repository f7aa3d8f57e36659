// A beam out of the shooter, which aims by itself.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class LaserPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<LaserPrefab> Create() { return std::make_shared<LaserPrefab>(); }
    LaserPrefab() : BaseBulletPrefab("LaserPrefab", {G_ELEMENT_TYPES::Laser}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    void SetPos(float x, float y);
};
