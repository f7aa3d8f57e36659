// Shakes the ground of a match once, with all that stands on it. A shake that runs already goes on alone.
#pragma once

#include "engine/Geometry.h"

// `far` is the widest point, on either side.
void shakeGround(Vec2 far, float stepTime);
