// A dance that the player has got, in the list that the lobby, the battle and the older match take their dances from.
#pragma once

namespace Dances {

// For every hero that can dance it. It is in use at once: where six are already, in the place of the oldest.
void Own(int danceId);

} // namespace Dances
