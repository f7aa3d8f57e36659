// The events of the events page: their list, the candy carnival, and the rewards for the first top-up. The sign-ins are
// on the list too.
#pragma once

#include "server/rules/Tasks.h"

namespace server {

void sendPromotions(Player& player);
// These two are false for what isn't an event but a task.
bool showPromotion(Player& player, int promotionId);
bool claimPromotion(Player& player, int promotionId);

// What is defeated or won drops candy.
void dropCandy(Player& player, Deed deed, int times);
void noteTopUp(Player& player);

// At a login, and at midnight for those who are there: a new day's gifts can be claimed, cards pay, what was left
// unclaimed comes by mail, and so does what an ended season owes.
void beginDay(Player& player);
// Tells those who are there of each midnight and each five o'clock, and whoever had lost his link once it is back.
// Their clients then ask anew for what they show.
void beginNewDays(World& world);

} // namespace server
