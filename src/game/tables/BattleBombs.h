// The bombs of the newer battle. The server names only an area and their number: it and every client draw alike where
// they fall, and know alike whom they reach.
#pragma once

#include <cstdint>

#include "engine/Geometry.h"

class BattleBombs {
public:
    // Seconds over which those of an area are spread, and that one of them falls.
    static constexpr float Spread = 4;
    static constexpr double FallTime = 0.7;
    // What a blast reaches, and how far below the bomb the middle of it lies.
    static constexpr Size BlastSize{320, 100};
    static constexpr float BlastBelowBomb = 70;

    // Where the area's next one falls. The draws run on from one area to the next, for as long as the battle lasts.
    Vec2 next(Vec2 center, float radius);
    // Whoever has his feet there is hit by a bomb at `bomb`.
    static bool hits(Vec2 bomb, Vec2 feet);

private:
    double _Uniform(double min, double max);

    int64_t _state = 0; // of the generator
};
