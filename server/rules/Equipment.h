// The players' equipment. What it adds to a hero is worked out in Power.h.
#pragma once

#include "server/rules/World.h"

namespace server {

// Puts a new piece of each of these kinds into the bag and tells the player. An unknown kind is left out.
void giveEquips(Player& player, const std::vector<int>& equipIds, int level = 0);
// Gives a computer player the equipment that is found up to that dungeon.
void dress(Account& account, int dungeon, Chance& chance);
// False when all pieces are at their top level. True for a player without any, who finds some on the next run.
bool canEnhance(const Account& account);
// Worn pieces need no cell. Below 0 when more was earned than the bag holds.
int freeBagCells(const Account& account);

} // namespace server
