#include "engine/Random.h"

#include <algorithm>
#include <random>

#include "engine/Clock.h"
#include "engine/Modules.h"

namespace {
struct State {
    std::mt19937 generator{static_cast<uint32_t>(Clock::nowMs())};
};

std::mt19937& generator() { return Modules::lasting<State>().generator; }
} // namespace

int Random::between(int low, int high) {
    return std::uniform_int_distribution(std::min(low, high), std::max(low, high))(generator());
}

float Random::real() { return static_cast<float>(generator()() >> 8) / (1 << 24); }

float Random::real(float low, float high) { return low + (high - low) * real(); }

void Random::seed(uint32_t value) { generator().seed(value); }

void Random::seedFromClock() { seed(static_cast<uint32_t>(Clock::nowMs())); }
