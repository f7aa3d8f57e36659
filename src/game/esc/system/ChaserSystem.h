// Steers whatever homes on a point: bullets, life-steal orbs and picked-up equipment.
#pragma once

#include "game/esc/system/BaseSystem.h"

class ChaserSystem : public BaseSystem {
public:
    ChaserSystem() : BaseSystem("ChaserSystem") {}
    void OnUpdate(float tick, float dt) override;
};
