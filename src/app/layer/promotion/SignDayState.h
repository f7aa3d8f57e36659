// The `state` of a day in the newcomers' and in the weekly sign-ins.
#pragma once

namespace SignDayState {
inline constexpr int NotDue = 1, Received = 2, Claimable = 3, Missed = 4;
}
