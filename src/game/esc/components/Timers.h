// The components that time things. Seconds here are the steady clock's `tick`.
#pragma once

#include <vector>

#include "game/esc/Component.h"
#include "game/esc/ComponentData.h"

namespace component {

// Fires once and disables itself; enabling it again starts it anew.
struct Delay : ComponentOf<G_COMPONENT_TYPES::DELAY> {
    explicit Delay(float delay = 0, std::function<void()> callFunc = {})
        : delay(delay), callFunc(std::move(callFunc)) {}

    float delay;
    std::function<void()> callFunc;
    bool runing = false; // clear it to restart a running delay
    float temp = 0;      // seconds left
};

// Switches other components of its entity on, each after its delay.
struct EnableDelay : ComponentOf<G_COMPONENT_TYPES::DELAY_ENABLE> {
    std::vector<LateStart> array;
};

// Runs `callFunc` once for each PushDelay, `delay` seconds later.
struct DelayArray : ComponentOf<G_COMPONENT_TYPES::DELAY_ARRAY> {
    struct Entry {
        float temp = 0; // seconds waited
    };

    void PushDelay() { array.emplace_back(); }

    float delay = 0;
    std::vector<Entry> array;
    std::function<void()> callFunc;
};

// Runs `callFunc` in the update after `duration` updates, and disables itself.
struct DurationDestory : ComponentOf<G_COMPONENT_TYPES::DURATION_DESTORY> {
    int duration = 0;
    int timer = 0;
    std::function<void()> callFunc;
};

// Runs `callFunc` with the launcher `id` every `space` seconds.
struct TimFission : ComponentOf<G_COMPONENT_TYPES::TIM_FISSION> {
    int id = 0;
    float space = 0;
    float temp = 0; // seconds to the next split
    float delay = 0;
    std::function<void(int id)> callFunc;
};

struct AttackEveryTime : ComponentOf<G_COMPONENT_TYPES::ATTACK_EVERY_TIME> {
    float everyTime = 0; // seconds between two attacks
    float timer = 0;
    bool isReady = true;
    bool isShooting = false; // an interval is running
    std::function<void()> readyCallFunc;
};

struct AutoAttack : ComponentOf<G_COMPONENT_TYPES::AUTO_ATTACK> {
    bool run = false; // the attack stick is held
    std::function<void()> attackCallFunc;
};

} // namespace component
