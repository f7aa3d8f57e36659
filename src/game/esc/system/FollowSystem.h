// The rule by which roofs hide brawlers from the one that the camera follows.
// Nothing that runs applies it: the battle's houses have a system of their own, and the camera moves in MoveSystem.
#pragma once

#include <algorithm>

#include "game/esc/components/Movement.h"

namespace FollowSystem {

// A viewer outside sees the brawlers outside; a viewer under a roof sees those under the same roof.
inline bool RoofInView(const component::TriggerCollector& viewer, const component::TriggerCollector& other) {
    if (viewer.roofLength == 0) return other.roofLength == 0;
    return std::any_of(viewer.roof.begin(), viewer.roof.end(),
                       [&](const auto& roof) { return other.roof.contains(roof.first); });
}

} // namespace FollowSystem
