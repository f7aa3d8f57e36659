// Aiming with the mouse in the first generation's match.
#pragma once

#include <optional>

#include "engine/Geometry.h"

namespace classic {

class Player;

// From the player's feet to the pointer, in map points; empty without a mouse.
std::optional<Vec2> PointerAim(const Player& player);

} // namespace classic
