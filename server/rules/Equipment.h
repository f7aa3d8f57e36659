// What players own to wear. What it adds to a hero is worked out in Power.h.
#pragma once

#include "server/rules/World.h"

namespace server {

// Puts a new piece of each of these kinds into the bag and tells the player. An unknown kind is left out.
void giveEquips(Player& player, const std::vector<int>& equipIds, int level = 0);
// A computer player who has come as far as that dungeon wears what is found on the way there.
void dress(Account& account, int dungeon, Chance& chance);
// Not with all pieces at the top. Who has none finds the first ones on the next run.
bool canEnhance(const Account& account);
// Worn pieces need no cell. Below 0 when more was earned than the bag holds.
int freeBagCells(const Account& account);

} // namespace server
