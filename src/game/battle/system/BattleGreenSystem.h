// Who hides in the grass, and who of them the own team sees.
#pragma once

#include "game/esc/system/BaseSystem.h"

class BattleGreenSystem : public BaseSystem {
public:
    BattleGreenSystem() : BaseSystem("BattleGreenSystem") {}
    void OnUpdate(float tick, float dt) override;
};
