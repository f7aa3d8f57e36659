// Numbers from the server that no real value comes near are cut as they enter the client. So sums, countdowns and
// prices stay within their type wherever they are worked out, and a coordinate may be made an `int`.
#pragma once

#include <climits>
#include <cstdint>

#include "app/messages_cn/MessageType.h"

constexpr int MostPlausible = INT_MAX / 16;
// Times and balances; ids that long stay as they are.
constexpr int64_t MostPlausibleLong = INT64_MAX / 16;
// Ids may be anything, also a time of day; only a few small numbers are ever added to them.
constexpr int LastPlausibleId = INT_MAX - 1'000'000;

// Leaves a line in the log for a message that had to be cut.
void keepPlausible(AnyMessage& message);
