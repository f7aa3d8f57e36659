// Cards and trials that were bought for a time. A purchase adds its time to what is left of those before it. All
// purchases are kept, and the end is worked out each time: while the clock was ahead, one that still runs may have
// seemed over.
#pragma once

#include "server/rules/StoredTerm.h"

namespace server {

// 0 without any.
int64_t endOf(const Terms& terms);
// The end of a purchase made at `since` for the time until `until`, while the one before it runs until `formerEnd`.
int64_t endAfter(int64_t formerEnd, int64_t since, int64_t until);
// When the time of a purchase made now begins.
int64_t nextStart(const Terms& terms);
// Adds a purchase that lasts until `end`.
void prolong(Terms& terms, int64_t end);

} // namespace server
