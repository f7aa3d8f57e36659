// The mouse in the first generation's match: what is aimed without a finger is aimed at the pointer.
#pragma once

#include <optional>

#include "engine/Geometry.h"

namespace classic {

class Player;

// From the player's feet to the pointer, in map points; nothing where there is no mouse.
std::optional<Vec2> PointerAim(const Player& player);

} // namespace classic
