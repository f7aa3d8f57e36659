// A dungeon gun of sector bullets that dresses each shot with a fan of flying animations, which hit nothing.
#pragma once

#include "game/prefab/launcher/BaseLauncherPrefab.h"

class WitchGun : public BaseLauncherPrefab {
public:
    explicit WitchGun(const element::Gun& data) : BaseLauncherPrefab(data, "WitchGun") {}

protected:
    void _OnAttack() override;
    void _UpdateRad() override { AimAtTarget(); }

private:
    void _AddBulletModels();
};
