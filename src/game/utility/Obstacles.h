// How walls stop those who walk, in the village and in the matches of both generations.
#pragma once

#include <functional>

#include "engine/Geometry.h"

namespace Obstacles {

// Where a step by `offset` leads. Along a wall one goes as fast as beside it, by `length`; but whoever walks straight
// at it, in the direction `rad`, stays there, unless something else draws him along.
Vec2 CheckCollisionWall(Vec2 from, Vec2 offset, float rad, float length, const std::function<bool(Vec2)>& isBlocked);

} // namespace Obstacles
