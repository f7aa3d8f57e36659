// The shared random numbers, for looks and for anything that the server needn't agree with.
#pragma once

#include <cstdint>

namespace Random {
// Uniform in the closed range; the bounds may come in either order.
int between(int low, int high);
// Uniform in [0, 1).
float real();
// Uniform in [low, high).
float real(float low, float high);

void seed(uint32_t value);
// Uses the engine's clock, so that a manual clock gives the same numbers every time.
void seedFromClock();
} // namespace Random
