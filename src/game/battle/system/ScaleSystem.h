// Moves the gas circle's radius toward the next safe circle.
#pragma once

#include "game/esc/system/BaseSystem.h"

class ScaleSystem : public BaseSystem {
public:
    ScaleSystem() : BaseSystem("ScaleSystem") {}
    void OnUpdate(float tick, float dt) override;
};
