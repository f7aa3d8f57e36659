// The guns and skins of the first generation: their levels, the one in hand, and how other features sell and give them.
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "server/rules/World.h"

namespace server::Guns {

// The item type of energy, whose id is the gun's.
constexpr int Energy = 21;

// Whether the player can use these guns, their energy and their skins: only the first generation's lobby can.
bool serve(const Player& player);
// `id` is a gun or one of its skins.
bool owns(Account& account, int id);
// The gun that an id stands for: 10106 is a skin of gun 10006. 0 for an unknown id.
int numberOf(int id);
// The gun that the player takes into a match: a newcomer's is a plain one, and after a trial it is the best one owned.
record::StoredGun inHand(Account& account);
// Tells the client which gun that is, since the newer lobby has set another one.
void showInHand(Player& player);
// Describes the gun in hand for the members of a team.
void describeInHand(Account& account, record::PartnerInfo& info);
// The gun in hand wins cups of its own, beside the player's.
void winCups(Account& account, int cups);
// Refuses a gun that the player neither owns nor has on trial.
void takeInHand(Player& player, int id);
// False for an unknown id, and for a gun or skin that is owned already.
bool give(Account& account, int id);
// False if there is no such gun.
bool addEnergy(Account& account, int id, int energy);
std::vector<int> missing(Account& account);
// The player's guns that still need energy.
std::vector<int> upgradable(Account& account);
// Whether some gun of the player isn't at its top level yet.
bool canRise(Account& account);
void buy(Player& player, const CG_BUY_ROLE_ITEM& request);
// Tells a client that has just logged in, or asks again, how the guns differ from its table.
void show(Player& player);
// Hands out the guns that come with the account's present level.
void unlock(Player& player);

} // namespace server::Guns
