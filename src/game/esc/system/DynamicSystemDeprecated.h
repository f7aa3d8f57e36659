// Keeps a sprite for each obstacle body of the older scheme that is in view, and for no other.
// Nothing that runs uses it.
#pragma once

#include <map>

#include "engine/Weak.h"
#include "game/esc/system/BaseSystem.h"

class ObstaclePrefab;

class DynamicSystemDeprecated : public BaseSystem {
public:
    DynamicSystemDeprecated() : BaseSystem("DynamicSystemDeprecated") {}

    void OnUpdate(float tick, float dt) override;

private:
    std::map<int, Weak<ObstaclePrefab>> _shown; // by the body's tag
};
