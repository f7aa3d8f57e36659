// What an account takes into a battle, and how it comes by more.
#pragma once

#include "server/rules/World.h"

namespace server::Camp {

// What everybody owns from the start.
record::StoredCamp starter();
bool ownsFromTheStart(int heroId);

bool isDance(int id);
// Those that a battle hero has in use.
std::vector<int> dancesInUse(const Player& player, int heroId);
// A hero, parachute, flag, prop or dance.
bool owns(Account& account, int itemType, int id);
// The same. False for what the tables lack, and for a hero, parachute or dance that is owned already.
bool give(Account& account, int itemType, int id, int count);

// Of those in use. Answers its id, or 0 when none was left.
int plantFlag(Account& account);
// One of each, for a battle.
void takeProps(Account& account, const std::vector<int>& ids);

// A good place in a battle wins a parachute or flag that the player lacks.
void winPrize(Player& player, int rank);
// Shows the prizes won since the last time. For a player who walks about the hub.
void handOver(Player& player);

} // namespace server::Camp
