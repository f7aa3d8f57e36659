// The blast or the lava that an ExplodeLauncher fires where a bullet has ended.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class ExplodePrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<ExplodePrefab> Create() { return std::make_shared<ExplodePrefab>(); }
    ExplodePrefab() : BaseBulletPrefab("ExplodePrefab", {G_ELEMENT_TYPES::Explode}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    // An explosion has no direction.
    void SetStart(float x, float y, float rad = 0) override;
    // An explosion never explodes or splits again.
    void Explode(bool = false, const std::optional<ContactData>& = std::nullopt) override {}
};
