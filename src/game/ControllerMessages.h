// The messages on the queue G_GameDefined::MsgHead::Controller, by which sticks and systems steer the own brawler.
#pragma once

#include "engine/Geometry.h"

namespace controller {

struct MoveStickUpdate {
    Vec2 point;    // the stick's offset; (0, 0) when it is let go
    float rad = 0; // in [0, 2π)
};

// Switches the player's controls on or off.
struct Enable {
    bool enable = true;
};

} // namespace controller
