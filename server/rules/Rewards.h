// What mails, boxes and codes put into a player's belongings.
#pragma once

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "server/rules/World.h"

namespace server {

// Returns what the player has got. For something that is owned already these are gems, at most `mostGems`; for an item
// that doesn't exist, the `count` is 0. New equipment is shown to the client at once; the caller shows the rest.
record::Reward grant(Player& player, const record::Reward& reward, int mostGems = std::numeric_limits<int>::max());

// True only for things that can be had once: a hero, gun, paint, parachute or dance.
bool owns(Account& account, int itemType, int id);

// The reward, or something in its place that the player can use: the first generation's lobby has neither forge nor
// bag, and nobody needs shards beyond a gun's top level. To be called for rewards that are only shown, too.
record::Reward usefulTo(const Player& player, const record::Reward& reward);
std::vector<record::Reward> usefulTo(const Player& player, std::vector<record::Reward> rewards);

// Grants all of these as `usefulTo` changes them. Returns the message that shows them, with the new balances; `boxId`
// says which box has paid.
GC_GET_REWARD payReward(Player& player, const std::vector<record::Reward>& rewards, int boxId = 0);
// The same for a package that cost so many gems. Things that were owned already are paid back with at most their share
// of the price, so that nobody profits from buying it again.
GC_GET_REWARD payPackage(Player& player, const std::vector<record::Reward>& goods, int price, int boxId);
// The message alone, for rewards given already.
GC_GET_REWARD tellReward(const Player& player, std::vector<record::Reward> given, int boxId = 0);
GC_GET_REWARD refuseReward(const Player& player, std::string reason, int boxId = 0);

// What the sales package of that number holds.
std::vector<record::Reward> packageGoods(int package);

} // namespace server
