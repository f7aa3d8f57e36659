// Lowers players who hang on a parachute. A brawler that has come down stops telling the server its position.
#pragma once

#include "game/esc/system/BaseSystem.h"

class AirHeightSystem : public BaseSystem {
public:
    AirHeightSystem() : BaseSystem("AirHeightSystem") {}
    void OnUpdate(float tick, float dt) override;
};
