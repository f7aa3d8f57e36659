// A fan that grows out of the muzzle. It explodes where it touches something, never when it runs out.
#pragma once

#include "game/prefab/bullet/BaseBulletPrefab.h"

class SectorBulletPrefab : public BaseBulletPrefab {
public:
    static std::shared_ptr<SectorBulletPrefab> Create() { return std::make_shared<SectorBulletPrefab>(); }
    SectorBulletPrefab() : BaseBulletPrefab("SectorBulletPrefab", {G_ELEMENT_TYPES::SectorBullet}) {}

    void SetLauncher(component::Launcher& launcherC) override;
    // The fan opens counter-clockwise from `rad`.
    void SetStart(float x, float y, float rad) override;

protected:
    void _AddExplode(const ExplodeData& explode, const std::optional<ContactData>& contactData) override;
};
