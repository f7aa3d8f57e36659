// A trap that somebody has thrown. Another team's stays unseen until it snaps.
#pragma once

#include "game/battle/items/BattleGroundPrefab.h"

class Sprite;
struct GC_CREATE_GRENADE_ZONE;

class BattleTrapPrefab : public BattleGroundPrefab {
public:
    explicit BattleTrapPrefab(const GC_CREATE_GRENADE_ZONE& data);

    void SetOther() { _isOther = true; }
    // Snaps, if anybody can see it, and disappears.
    void Trigger();

private:
    std::shared_ptr<Sprite> _sprite;
    bool _isOther = false;
};
