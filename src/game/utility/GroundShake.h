// Shakes the ground of a match once, with everything that stands on it. Does nothing while an earlier shake is running.
#pragma once

#include "engine/Geometry.h"

// `far` is the widest point, on either side.
void shakeGround(Vec2 far, float stepTime);
