// A swing in front of the shooter. It hits all that it touches, and takes nothing from what the shooter has grown.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class ChopPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<ChopPrefab> Create() { return std::make_shared<ChopPrefab>(); }
    ChopPrefab() : BaseBulletPrefab("ChopPrefab", {G_ELEMENT_TYPES::Chop, G_ELEMENT_TYPES::Warn}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    void SetStart(float x, float y, float rad) override;
};
