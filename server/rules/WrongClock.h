// The computer's clock may be wrong for a while, and jumps when somebody sets it right. The moments that accounts
// remember jump along with it, or a wheel might rest for a year and a card be over at once.
#pragma once

#include "server/rules/Accounts.h"

namespace server {

// The clock has gone on from `before` to `now`, or back; wherever the account has a field of the type `Seconds`,
// `Milliseconds` or `Until`, it is set right.
//
// Set back: what was noted in the future counts as happened now, and what lasts for a while keeps the time left.
// Set forward again by about as much: the clock had been right at first, and what was noted since moves with it.
//
// Somebody buys a card for 30 days on the 1st of May.
// - The clock is a year ahead, so the card ends on the 31st of May next year. After ten days it is set right: the card
//   counts as bought on this 11th of May, and ends on the 31st, when the 20 days that were left are over.
// - The clock is right, and ten days later somebody sets it back by a year. The same happens: bought on the 11th of May
//   last year, until the 31st. When the clock is set forward again by that year, both dates move with it.
//
// A clock that is set forward looks the same as an absence, so this is only assumed of jumps by more than a day. If a
// card was bought around a smaller jump, those hours are lost.
void followClock(Account& account, int64_t before, int64_t now);

} // namespace server
