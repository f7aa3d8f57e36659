// Counts down the buffs of every battle player.
#pragma once

#include "game/esc/system/BaseSystem.h"

class BattleBuffSys : public BaseSystem {
public:
    BattleBuffSys() : BaseSystem("BattleBuffSys") {}
    void OnUpdate(float tick, float dt) override;
};
