// The prices that no message carries: the client shows what the server charges, and both read it here.
#pragma once

namespace Prices {

// Of one more ability card in a dungeon.
constexpr int CardInGems = 5, CardInGold = 500;
// In gems, of forging a piece's properties anew; the second keeps the old ones to choose from.
constexpr int Reroll = 8, KeepingReroll = 10;
// In gems, of getting up in a match against the first generation's robots, and how often that is possible.
constexpr int Revival = 10, Revivals = 3;

} // namespace Prices
