// Notes in the client's records what the server has just given, so that no screen has to ask for it again. The reveal
// cards call it as they are made, and a chain of cards for those that it never came to show.
#pragma once

#include "app/layer/box/OpenBoxDefined.h"

namespace OwnedRewards {

// Gold and gems come as balances, and are whoever's has these; a hero's record comes from the server.
void Note(const OpenBoxDefined::RewardItem& item);

// Lists the dance with the heroes that can dance it.
void CheckOwnedDance(int danceId);

} // namespace OwnedRewards
