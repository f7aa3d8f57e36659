// The prices that no message carries: the client shows what the server charges, and both read it here.
#pragma once

namespace Prices {

// The price of one more ability card in a dungeon.
constexpr int CardInGems = 5, CardInGold = 500;
// The price in gems of new random properties for a piece of equipment. `KeepingReroll` keeps their number.
constexpr int Reroll = 8, KeepingReroll = 10;
// The price in gems of a revival in a match against the first generation's robots, and how many a player can buy.
constexpr int Revival = 10, Revivals = 3;

} // namespace Prices
