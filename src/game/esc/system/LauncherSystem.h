// Turns launch requests into bullets, and reports the local player's battle shots to the server.
#pragma once

#include "game/esc/system/BaseSystem.h"

class LauncherSystem : public BaseSystem {
public:
    LauncherSystem() : BaseSystem("LauncherSystem") {}
    void OnUpdate(float tick, float dt) override;
};
