// A draw that depends on its seed alone and is the same on every platform, so that an item's quality-up always
// previews the same properties.
#pragma once

#include <cstdint>

namespace MtRandom {
// From 0 to bound - 1; 0 when the bound is not positive. The seed's low 32 bits count.
int Run(uint64_t seed, int bound);
} // namespace MtRandom
