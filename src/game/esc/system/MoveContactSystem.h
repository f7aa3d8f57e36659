// The wall test of the movement systems: a hero slides along walls and rivers instead of entering them.
#pragma once

#include "game/esc/components/Movement.h"

namespace MoveContactSystem {

// Call it after the entity's point has been moved, with `step`, `from` and `offset` filled in.
void Move(component::MoveContact& moveContactC);

} // namespace MoveContactSystem
