// The progress of a level in the growth tasks, by the `PromotionState` of its reward and its tasks.
#pragma once

#include <algorithm>

#include "app/layer/promotion/PromotionState.h"
#include "app/manager/data/LobbyRecords.h"

namespace LevelState {

inline bool has(const LevelPromotion& level, int state) {
    return level.reward.state == state || std::ranges::count(level.promotion, state, &record::Promotion::state) > 0;
}
inline bool isClaimable(const LevelPromotion& level) {
    return level.reward.unlock == 1 && has(level, PromotionState::Claimable);
}

} // namespace LevelState
