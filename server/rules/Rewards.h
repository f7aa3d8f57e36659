// What mails, boxes and codes put into a player's belongings.
#pragma once

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "server/rules/World.h"

namespace server {

// Answers what the player has got: gems in the place of what `owns` says was there already, so many at most, and
// nothing (a `count` of 0) for an item that doesn't exist. New equipment is told at once; the rest is for the caller to
// tell.
record::Reward grant(Player& player, const record::Reward& reward, int mostGems = std::numeric_limits<int>::max());

// Of what can be had only once: a hero, gun, paint, parachute or dance.
bool owns(Account& account, int itemType, int id);

// The same as something that serves the player: the first generation's lobby has neither forge nor bag, and nobody
// needs shards beyond a gun's top level. What shows rewards before they are paid asks here too.
record::Reward usefulTo(const Player& player, const record::Reward& reward);
std::vector<record::Reward> usefulTo(const Player& player, std::vector<record::Reward> rewards);

// Grants all of these, as they serve. Answers the message that shows them, with the balances as they are then; `boxId`
// says which box has paid.
GC_GET_REWARD payReward(Player& player, const std::vector<record::Reward>& rewards, int boxId = 0);
// The same for a package that has cost so many gems. What was there already is made good with its share of them at
// most, so that nobody lives on buying it again.
GC_GET_REWARD payPackage(Player& player, const std::vector<record::Reward>& goods, int price, int boxId);
// The same for what has been given already.
GC_GET_REWARD tellReward(const Player& player, std::vector<record::Reward> given, int boxId = 0);
GC_GET_REWARD refuseReward(const Player& player, std::string reason, int boxId = 0);

// What the sales package of that number holds.
std::vector<record::Reward> packageGoods(int package);

} // namespace server
