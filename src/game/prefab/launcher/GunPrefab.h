// The ordinary dungeon gun: it turns by itself to the nearest enemy, unless the player aims by hand.
#pragma once

#include "game/prefab/launcher/BaseLauncherPrefab.h"

class GunPrefab : public BaseLauncherPrefab {
public:
    explicit GunPrefab(const element::Gun& data) : BaseLauncherPrefab(data, "GunPrefab") {}

protected:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnAttack() override;
    void _UpdateRad() override { AimAtTarget(); }
};
