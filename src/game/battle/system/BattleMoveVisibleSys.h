// Hides the partners and enemies that are far from the followed brawler.
#pragma once

#include "game/esc/system/BaseSystem.h"

class BattleMoveVisibleSys : public BaseSystem {
public:
    BattleMoveVisibleSys() : BaseSystem("BattleMoveVisibleSys") {}
    void OnUpdate(float tick, float dt) override;
};
