// Pays what a dungeon run has earned.
#pragma once

#include "server/rules/World.h"

namespace server {

// Books the account's unfinished run, for the tasks as well, and tells the player of new equipment and fragments; the
// gold is the caller's to announce. Answers what was paid, which is nothing the second time.
record::StoredLoot payLoot(Player& player);
// How far an unfinished run has come counts before it is paid.
void noteProgress(Player& player);

} // namespace server
