// The wall test of the movement systems: a hero slides along walls and rivers instead of entering them.
#pragma once

#include "game/esc/components/Movement.h"

namespace MoveContactSystem {

// Call it after the entity's point has been moved by `offset`; `step` is the distance that the entity meant to walk.
void Move(component::MoveContact& moveContactC, Vec2 from, Vec2 offset, float step);

} // namespace MoveContactSystem
