// Points the own battle gun at the nearest enemy that the player can see, unless the player aims by hand or is blinded.
#pragma once

#include "game/esc/system/BaseSystem.h"

class BattleAutoAimSystem : public BaseSystem {
public:
    BattleAutoAimSystem() : BaseSystem("BattleAutoAimSystem") {}
    void OnUpdate(float tick, float dt) override;
};
