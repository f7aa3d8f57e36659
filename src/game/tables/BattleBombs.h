// The bombs of the newer battle. The server sends only an area and the number of bombs. The server and every client
// then calculate the same places and the same hits.
#pragma once

#include <cstdint>

#include "engine/Geometry.h"

class BattleBombs {
public:
    // The seconds over which all bombs of an area are spread, and the seconds that one bomb takes to fall.
    static constexpr float Spread = 4;
    static constexpr double FallTime = 0.7;
    // The area that a blast reaches, and how far below the bomb its middle is.
    static constexpr Size BlastSize{320, 100};
    static constexpr float BlastBelowBomb = 70;

    // The place where the area's next bomb falls. The random numbers continue from one area to the next during the
    // whole battle.
    Vec2 next(Vec2 center, float radius);
    // Whether a bomb at `bomb` hits a player whose feet are at `feet`.
    static bool hits(Vec2 bomb, Vec2 feet);

private:
    double _Uniform(double min, double max);

    int64_t _state = 0; // of the generator
};
