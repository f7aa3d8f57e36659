// The brawler that the control layers steer, and how a reading of the move stick becomes its movement.
#pragma once

#include "engine/Geometry.h"
#include "game/esc/Entity.h"

class BrawlerData;

namespace ControllerMove {

// Any reading but (0, 0) moves at full speed; that one stops and keeps the direction.
void UpdateFollow(float rad, Vec2 point);

// The own brawler, while the player steers it; null otherwise.
Entity* ControlledEntity();
// A component of it; null also when it has none.
template <class T>
T* Controlled() {
    const Entity* entity = ControlledEntity();
    return entity ? entity->Get<T>() : nullptr;
}
BrawlerData* ControlledData();

} // namespace ControllerMove
