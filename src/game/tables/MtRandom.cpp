#include "game/tables/MtRandom.h"

#include <random>

int MtRandom::Run(uint64_t seed, int bound) {
    if (bound <= 0) return 0;
    // The standard fixes the engine's output, but not that of its distributions.
    std::mt19937 generator(static_cast<uint32_t>(seed));
    return static_cast<int>(generator() & 0x7FFFFFFF) % bound;
}
