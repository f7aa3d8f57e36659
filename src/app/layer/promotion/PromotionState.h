// The `state` of an event and its rows, of a task, and of an activity box.
#pragma once

#include <algorithm>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"

namespace PromotionState {

inline constexpr int NotDone = 0, Claimable = 1, Received = 2, Owned = 3;

// Claimed rows go to the end.
inline void putClaimableFirst(std::vector<record::Promotion>& rows) {
    std::ranges::stable_sort(rows, {}, [](const record::Promotion& row) {
        return row.state == Claimable ? 0 : row.state == Received ? 2 : 1;
    });
}

} // namespace PromotionState
