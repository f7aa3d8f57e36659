// The sounds that a player of the first generation's match makes, as loud as the followed player hears them.
#pragma once

#include <string_view>

#include "engine/Audio.h"

namespace classic {

class Player;

// `name` without folder and extension, "effect_run". An empty handle when nobody hears it.
SoundHandle playMatchEffect(const Player& player, std::string_view name, bool loop = false);

} // namespace classic
