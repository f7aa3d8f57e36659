// Cuts numbers from the server that are far larger than any real value, as they enter the client. So sums, countdowns
// and prices can't overflow their type anywhere, and a coordinate can be converted to `int`.
#pragma once

#include <climits>
#include <cstdint>

#include "app/messages_cn/MessageType.h"

constexpr int MostPlausible = INT_MAX / 16;
// For times and balances. Ids of this size aren't cut.
constexpr int64_t MostPlausibleLong = INT64_MAX / 16;
// An id may be any number, even a time of day. Only small numbers are ever added to it.
constexpr int LastPlausibleId = INT_MAX - 1'000'000;

// Cuts the numbers in the message, and logs it if any had to be cut.
void keepPlausible(AnyMessage& message);
