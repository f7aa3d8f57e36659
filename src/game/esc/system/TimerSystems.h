// The three systems that run the timers of components/Timers.h. Their callbacks may add and remove anything.
#pragma once

#include "game/esc/system/BaseSystem.h"

// Lifetimes, counted in updates.
class DurationDestorySystem : public BaseSystem {
public:
    DurationDestorySystem() : BaseSystem("DurationDestorySystem") {}
    void OnUpdate(float tick, float dt) override;
};

// One-shot delays, then late starts of components, then the bullets' split timers.
class DelaySystem : public BaseSystem {
public:
    DelaySystem() : BaseSystem("DelaySystem") {}
    void OnUpdate(float tick, float dt) override;
};

// Queues of equal delays.
class DelayArraySystem : public BaseSystem {
public:
    DelayArraySystem() : BaseSystem("DelayArraySystem") {}
    void OnUpdate(float tick, float dt) override;
};
