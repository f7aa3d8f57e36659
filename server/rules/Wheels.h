// The two lucky wheels, of the dungeon and of the battles, as other features meet them.
#pragma once

#include "server/rules/World.h"

namespace server {

// Of the dungeon's wheel, at this moment.
bool hasFreeDraw(const Account& account);
// The gift boxes that a day before five o'clock has filled and left come by mail.
void closeDayOfWheels(Player& player);
// A wheel with a prize that the tables no longer hold begins its day anew.
void forgetLostPrizes(record::StoredWheels& wheels);

} // namespace server
