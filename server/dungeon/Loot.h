// Pays what a dungeon run has earned.
#pragma once

#include "server/rules/World.h"

namespace server {

// Books the account's unfinished run, for the tasks as well, and tells the player of new equipment and fragments, but
// not of the gold: the caller must do that. Returns what was paid, which is nothing the second time.
record::StoredLoot payLoot(Player& player);
// Notes how far an unfinished run has come, which counts even before it is paid.
void noteProgress(Player& player);

} // namespace server
