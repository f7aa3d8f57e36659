// The arrows around the local player: towards steps nearby, towards the safe zone from outside it, and towards the
// nearest gun while the player has none. BrawlerGuideIcon draws them. Also the sound of enemies who run close by.
#pragma once

#include "engine/Geometry.h"
#include "engine/Weak.h"
#include "game/esc/system/BaseSystem.h"

class BasePrefab;
class Entity;
namespace component {
struct GuideIconReceiver;
}

class BattleGuideIconSys : public BaseSystem {
public:
    BattleGuideIconSys() : BaseSystem("BattleGuideIconSys") {}
    void OnUpdate(float tick, float dt) override;

private:
    void _UpdateFootsteps(component::GuideIconReceiver& receiverC) const;
    void _UpdateSafeZone(component::GuideIconReceiver& receiverC) const;
    void _UpdateWeapon(component::GuideIconReceiver& receiverC);
    // Null when none lies on the map.
    BasePrefab* _NearestGun(Vec2 from);
    void _PlaySteps(const Entity* listener) const;

    Weak<BasePrefab> _nearest;
    size_t _gunCount = 0;
    int _updatesSinceSearch = 0;
};
