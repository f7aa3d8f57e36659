// The gas of a battle: circles that each lie within the one before, each announced for a while before the gas moves in.
#pragma once

#include <vector>

#include "engine/Geometry.h"

namespace server {

class Chance;

class Gas {
public:
    struct Circle {
        // The clients take this radius for "no safe zone".
        static constexpr float Closed = 1;

        Vec2 center;
        float radius = 0;

        bool holds(Vec2 point) const { return radius > Closed && center.distanceTo(point) <= radius; }
    };

    // A circle, how long the gas rests before it and how long it takes to get there, in seconds, and the hit points
    // that a second outside costs.
    struct Step {
        float radius;
        double rest;
        double move;
        int damage;
    };
    struct Plan {
        Circle beginning;
        std::vector<Step> steps;
    };

    // The last circle closes on `end`. `pace` shortens every step.
    Gas(const Plan& plan, Vec2 end, float pace, Chance& chance);

    // Announces the first circle.
    void begin();
    // True when the gas has just begun to move, or to rest.
    bool tick();
    // Ends the present rest or move.
    void hurry() { _endsAt = 0; }

    // -1 before it has begun.
    int step() const { return _step; }
    bool isMoving() const { return _moving; }
    // Seconds until the present rest or move ends.
    double timeLeft() const;
    // Where the gas is now, where it was when it began to move, and where it is going.
    Circle edge() const;
    const Circle& last() const { return _circles.at(_step); }
    const Circle& safe() const { return _circles.at(_step + 1); }
    // Hit points that a second outside costs.
    int damage() const;

private:
    const Plan& _plan;
    std::vector<Circle> _circles;
    float _pace;
    int _step = -1;
    bool _moving = false;
    double _beganAt = 0;
    double _endsAt = 0;
};

} // namespace server
