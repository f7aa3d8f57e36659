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
//
// Somebody buys a card for 30 days on the 1st of May.
// - The clock is a year ahead, so the card ends on the 31st of May next year. After ten days it is put right: the card
//   counts as bought on this 11th of May, and ends on the 31st, when the 20 days that were left are over.
// - The clock is right, and ten days later somebody puts it back by a year. The same happens: bought on the 11th of May
//   last year, until the 31st. When the clock is put on again by that year, both move on with it.
//
// Nobody can tell a clock that is put on from an absence, so this is only assumed of jumps by more than a day. Of a
// card that was bought around a smaller one, those hours are lost.
void followClock(Account& account, int64_t before, int64_t now);

} // namespace server
