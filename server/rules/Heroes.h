// The dungeon heroes, whom players know by their guns.
#pragma once

#include "server/rules/World.h"

namespace server::Heroes {

// Whether the gun is owned, and has all shards up to its top level.
bool hasAllShards(const record::UserOwnWeapon& gun);
// The guns that still need shards.
std::vector<int> lackingShards(const Account& account);
// Whether some gun isn't at its top level yet.
bool canRise(const Account& account);

} // namespace server::Heroes
