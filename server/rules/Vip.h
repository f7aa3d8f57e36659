// What players have paid altogether, and the VIP level that it brings them.
#pragma once

#include "server/rules/World.h"

namespace server {

// To be called when a store has finished a payment. The caller gives the player what was bought.
void countPayment(Player& player, int yuan);

struct VipBonus {
    double exp = 1;
    double gold = 1;
    double seasonExp = 1;
};
VipBonus vipBonusOf(const Account& account);

} // namespace server
