// What a slot of the first generation's match holds: a weapon, aimed by dragging, or a skill, used by a tap.
#pragma once

#include <functional>
#include <optional>

#include "app/manager/data/DataTables.h"

struct SlotContent {
    static constexpr int Flash = 4000;
    static constexpr int Heal = 4001;

    int id = 0;
    float shootCD = 0; // seconds
    std::optional<ItemData> weapon;
    std::function<void()> callback; // a skill's
};
