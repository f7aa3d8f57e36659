// What each new day brings the players.
#pragma once

#include "server/rules/World.h"

namespace server {

// To be called at a login, and at midnight for players who are online. Opens the new day's gifts, pays cards, and mails
// what was left unclaimed and what an ended season still owes.
void beginDay(Player& player);
// Tells players who are online of each midnight and each five o'clock, and those without a link once it is back. Their
// clients then ask again for what they show.
void beginNewDays(World& world);

} // namespace server
