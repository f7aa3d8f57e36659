// What an account takes into a battle, and how it gets more.
#pragma once

#include "server/rules/World.h"

namespace server::Camp {

// What everybody owns from the start.
record::StoredCamp starter();
bool ownsFromTheStart(int heroId);

bool isDance(int id);
// The dances that a battle hero has in use.
std::vector<int> dancesInUse(const Player& player, int heroId);
// A hero, parachute, flag, prop or dance.
bool owns(Account& account, int itemType, int id);
// False for what the tables don't have, and for a hero, parachute or dance that is owned already.
bool give(Account& account, int itemType, int id, int count);

// Uses up one flag of the chosen kind. Returns its id, or 0 when none was left.
int plantFlag(Account& account);
// Takes one for each id, for use in a battle.
void takeProps(Account& account, const std::vector<int>& ids);

// A good place in a battle wins a parachute or flag that the player lacks.
void winPrize(Player& player, int rank);
// Shows the prizes won since the last time. For a player who walks about the hub.
void handOver(Player& player);

} // namespace server::Camp
