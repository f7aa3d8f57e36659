// The two lucky wheels, of the dungeon and of the battles, as other features see them.
#pragma once

#include "server/rules/World.h"

namespace server {

// Whether the dungeon wheel can be turned now.
bool hasFreeDraw(const Account& account);
// Mails the gift boxes that were filled but left unopened when the day ended at five o'clock.
void closeDayOfWheels(Player& player);
// If a wheel has a prize that the tables no longer hold, its day starts over.
void forgetLostPrizes(record::StoredWheels& wheels);

} // namespace server
