// What a touch would meet, for those who must know without touching: a control that also answers a key.
#pragma once

#include "engine/Geometry.h"

class Node;

namespace Input {
// Whether a touch there would get to the node or one below it: it is shown, and no shield or button lies in front.
bool reaches(const Node& node, Vec2 location);
} // namespace Input
