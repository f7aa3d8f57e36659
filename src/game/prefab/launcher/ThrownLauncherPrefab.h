// A dungeon weapon that is thrown at a point: at the nearest enemy, or where the player points by hand.
#pragma once

#include "game/prefab/launcher/BaseLauncherPrefab.h"

class ThrownLauncherPrefab : public BaseLauncherPrefab {
public:
    explicit ThrownLauncherPrefab(const element::Gun& data) : BaseLauncherPrefab(data, "ThrownLauncherPrefab") {}

protected:
    void _OnAttack() override;
    void _UpdateRad() override;

private:
    void _AutoSight();
    std::optional<Vec2> SightedPoint(float range) const;

    std::optional<float> _facedRad;
};
