// The guns and skins of the first generation: their levels, the one in hand, and how other features sell and give them.
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "server/rules/World.h"

namespace server::Guns {

// The item type of energy, whose id is the gun's.
constexpr int Energy = 21;

// Only the first generation's lobby has a use for these guns, their energy and their skins.
bool serve(const Player& player);
// Of a gun or one of its skins.
bool owns(Account& account, int id);
// Whatever its skin: 10106 is gun 10006. 0 for an id of neither.
int numberOf(int id);
// The one that the player takes into a match: a newcomer has a plain one, and whose trial is over the best of the own.
record::StoredGun inHand(Account& account);
// Tells the client which one that is. In the newer lobby it takes another.
void showInHand(Player& player);
// As a team's members see the one in hand.
void describeInHand(Account& account, record::PartnerInfo& info);
// It gets them for itself, beside the player.
void winCups(Account& account, int cups);
// Refuses what the player neither owns nor has on trial.
void takeInHand(Player& player, int id);
// False for what there isn't, and for what is owned already.
bool give(Account& account, int id);
// False without such a gun.
bool addEnergy(Account& account, int id, int energy);
std::vector<int> missing(Account& account);
// Those of the player that have a use for more energy.
std::vector<int> upgradable(Account& account);
// Whether some gun of the player isn't at its top level yet.
bool canRise(Account& account);
void buy(Player& player, const CG_BUY_ROLE_ITEM& request);
// Tells a client that has just logged in, or asks anew, how the guns differ from its table.
void show(Player& player);
// Hands out those that the account's present level brings.
void unlock(Player& player);

} // namespace server::Guns
