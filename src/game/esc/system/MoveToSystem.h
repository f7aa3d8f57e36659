// Points the walkers whose positions come from the server at their next waypoint, and ends their walks. It runs before
// MoveSystem, which moves them and notices their arrival.
#pragma once

#include "game/esc/system/BaseSystem.h"

class MoveToSystem : public BaseSystem {
public:
    MoveToSystem() : BaseSystem("MoveToSystem") {}

    void OnUpdate(float tick, float dt) override;
};
