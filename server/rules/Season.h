// The season pass: experience raises its level, and each level has a reward, with the ticket a second one. They are
// paid when the player looks at the pass, or by mail once the season is over.
#pragma once

#include "server/rules/World.h"

namespace server {

void gainSeasonExperience(Player& player, int amount);
// With the own card, and as a day begins, at which the season may have ended.
void showSeason(Player& player);

} // namespace server
