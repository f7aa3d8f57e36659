// A swing in front of the shooter. It hits everything that it touches. The shooter's grow-up abilities don't affect it.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class ChopPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<ChopPrefab> Create() { return std::make_shared<ChopPrefab>(); }
    ChopPrefab() : BaseBulletPrefab("ChopPrefab", {G_ELEMENT_TYPES::Chop, G_ELEMENT_TYPES::Warn}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    void SetStart(float x, float y, float rad) override;
};
