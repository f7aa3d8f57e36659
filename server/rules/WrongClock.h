// The computer's clock may be wrong for a while, and jumps when somebody sets it right. The moments that accounts
// remember jump along with it, or a wheel might rest for a year and a card be over at once.
#pragma once

#include "server/rules/Accounts.h"

namespace server {

// The clock has gone on from `before` to `now`, or back; wherever the account has a field of the type `Seconds`,
// `Milliseconds` or `Until`, it is set right.
//
// Back: what was noted in the future has happened now, and what lasts for a while keeps the time that was left.
// On again by about as much: the clock had been right at first, and what was noted since then moves on with it.
void followClock(Account& account, int64_t before, int64_t now);

} // namespace server
