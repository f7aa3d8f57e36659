// Adds the player's new dances to the list from which the lobby, the battle and the older match take them.
#pragma once

#include <vector>

namespace record {
struct UserRoleInfo;
}

namespace Dances {

// Adds the dance to every hero who can do it, and puts it in use at once. For a hero with six dances in use, it
// replaces the oldest.
void Own(int danceId);

// Called when the list has come again. It may hold a dance whose purchase was never answered, or lack a choice that was
// lost on its way: this puts both in use.
void KeepChoice(const std::vector<record::UserRoleInfo>& before);

} // namespace Dances
