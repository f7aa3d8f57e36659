// Gives the player what a dialog shows as received, until the server's next lists say the same.
#pragma once

#include <vector>

#include "game/ui/dialog/RewardItem.h"

// `SetByCaller`: the reply to the request brought the new balance.
enum class GemCredit { Added, SetByCaller };

// Gold, gems and dust go to the purse, gun fragments to the roster, and what the battle camp lists goes there. Leave
// out what the server exchanged for gems.
void creditRewards(const std::vector<RewardEntry>& rewards, GemCredit gemCredit = GemCredit::Added);
