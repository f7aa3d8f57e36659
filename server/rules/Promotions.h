// The events of the events page: their list, the candy carnival, and the rewards for the first top-up. The sign-ins are
// on the list too.
#pragma once

#include "server/rules/Tasks.h"

namespace server {

void sendPromotions(Player& player);
// These two return false for the id of a task.
bool showPromotion(Player& player, int promotionId);
bool claimPromotion(Player& player, int promotionId);

// Defeated opponents and finished matches bring candy.
void dropCandy(Player& player, Deed deed, int times);
void noteTopUp(Player& player);

} // namespace server
