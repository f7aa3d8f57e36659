// The player's backpack: boxes, cards and festival goods, to be used or sold.
#pragma once

#include "server/rules/World.h"

namespace server {

// Adds that many of an item, or takes them, and tells the player. False for what a backpack can't hold.
bool changeBackpack(Player& player, int itemId, int change);
int itemCount(const Account& account, int id);
// 2 while a card of that type doubles what matches earn, else 1.
int cardFactor(const Account& account, int cardType);
// How long such cards still run, for the first generation's lobby.
void tellBoosts(Player& player);
// A gun that a trial card lends.
bool isOnTrial(const Account& account, int weaponId);
// Takes those back whose time is over, also out of the hand.
void endTrials(World& world);

} // namespace server
