// The dungeon heroes, whom players know by their guns.
#pragma once

#include "server/rules/World.h"

namespace server::Heroes {

// Whether it is owned and has all shards up to its top level.
bool hasAllShards(const record::UserOwnWeapon& gun);
// Those whose shards still serve.
std::vector<int> lackingShards(const Account& account);
// Whether some gun isn't at its top level yet.
bool canRise(const Account& account);

} // namespace server::Heroes
