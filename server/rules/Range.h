// The shooting range: duels, which it deals and pays, and the ticket shops.
#pragma once

#include "server/rules/World.h"

namespace server {

void answerRange(World& world);
void answerRangeShops(World& world);

// A new duel's levels, from an easy to a hard one.
std::vector<record::RodeoInfo> dealRangeLevels(Chance& chance);
// The three ticket shops, with what the player has bought there.
std::vector<record::RodeoShop> rangeShopsOf(Player& player);

} // namespace server
