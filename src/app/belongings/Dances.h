// A dance that the player has got, in the list that the lobby, the battle and the older match take their dances from.
#pragma once

#include <vector>

namespace record {
struct UserRoleInfo;
}

namespace Dances {

// For every hero that can dance it. It is in use at once: where six are already, in the place of the oldest.
void Own(int danceId);

// The list has come anew. It may bring a dance whose purchase was never answered, or lack a choice that got lost on its
// way: both are in use now.
void KeepChoice(const std::vector<record::UserRoleInfo>& before);

} // namespace Dances
