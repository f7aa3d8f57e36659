// The player's backpack: boxes, cards and festival goods, to be used or sold.
#pragma once

#include "server/rules/World.h"

namespace server {

// Adds that many of an item, or takes them, and tells the player. False for what a backpack can't hold.
bool changeBackpack(Player& player, int itemId, int change);
int itemCount(const Account& account, int id);
// 2 while a card of that type doubles what matches earn, else 1.
int cardFactor(const Account& account, int cardType);
// Tells the first generation's lobby how long such cards still run.
void tellBoosts(Player& player);
// Whether a trial card lends this gun.
bool isOnTrial(const Account& account, int weaponId);
// Replaces the gun in a player's hand once its trial is over.
void endTrials(World& world);

} // namespace server
