// How far a task, a box or a level is.
#pragma once

#include <algorithm>

#include "app/manager/data/LobbyRecords.h"

namespace TaskState {

// Of tasks and activity boxes, as the server numbers them.
inline constexpr int InProgress = 0;
inline constexpr int Claimable = 1;
inline constexpr int Claimed = 2;

// Whether the level's reward or one of its tasks is in that state.
inline bool hasState(const LevelPromotion& level, int state) {
    return level.reward.state == state ||
           std::ranges::any_of(level.promotion, [state](const auto& task) { return task.state == state; });
}
inline bool isLevelClaimable(const LevelPromotion& level) {
    return level.reward.unlock == 1 && hasState(level, Claimable);
}

} // namespace TaskState
