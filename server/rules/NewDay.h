// What each new day brings the players.
#pragma once

#include "server/rules/World.h"

namespace server {

// At a login, and at midnight for those who are there: a new day's gifts can be claimed, cards pay, what was left
// unclaimed comes by mail, and so does what an ended season owes.
void beginDay(Player& player);
// Tells those who are there of each midnight and each five o'clock, and whoever had lost his link once it is back.
// Their clients then ask anew for what they show.
void beginNewDays(World& world);

} // namespace server
