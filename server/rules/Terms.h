// Cards and trials that were bought for a time. A purchase adds its time to what is left of those before it. All of
// them are kept, and the end is worked out anew each time: a clock that was ahead may have shown one as over that still
// runs.
#pragma once

#include "server/rules/StoredTerm.h"

namespace server {

// 0 without any.
int64_t endOf(const Terms& terms);
// The end of a purchase made at `since` for the time until `until`, while the one before it runs until `formerEnd`.
int64_t endAfter(int64_t formerEnd, int64_t since, int64_t until);
// From when a purchase counts that is made now.
int64_t nextStart(const Terms& terms);
// Adds the purchase that will end then.
void prolong(Terms& terms, int64_t end);

} // namespace server
