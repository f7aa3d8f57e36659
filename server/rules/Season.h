// The season pass: experience raises its level, and each level has a reward, with the ticket a second one. They are
// paid when the player looks at the pass, or by mail once the season is over.
#pragma once

#include "server/rules/World.h"

namespace server {

void gainSeasonExperience(Player& player, int amount);
// To be called when players open their own card, and as a day begins, when the season may have ended.
void showSeason(Player& player);

} // namespace server
