// The brawler that the control layers steer, and how a reading of the move stick becomes its movement.
#pragma once

#include "engine/Geometry.h"
#include "game/esc/Entity.h"

class BrawlerData;

namespace ControllerMove {

// (0, 0) stops the brawler and keeps its direction. Any other reading moves it at full speed.
void UpdateFollow(float rad, Vec2 point);

// The local player's brawler while the player steers it, otherwise null.
Entity* ControlledEntity();
// A component of that brawler; null if there is none.
template <class T>
T* Controlled() {
    const Entity* entity = ControlledEntity();
    return entity ? entity->Get<T>() : nullptr;
}
BrawlerData* ControlledData();

} // namespace ControllerMove
