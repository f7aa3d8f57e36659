// What players own to wear: how pieces are made, and what the worn ones add to a hero.
#pragma once

#include "server/rules/Tables.h"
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
// The dungeon hero with all that the player wears.
Tables::Hero armedHero(const Account& account, const record::UserOwnWeapon& weapon);
// To be called after any change of hero, its level or the worn pieces. Answers the new power.
int updateForce(Account& account);

} // namespace server
