#include "game/esc/components/Movement.h"

#include "engine/Director.h"
#include "game/GameConfig.h"

float DirectionOf(Vec2 vector) {
    const float angle = vector.angle();
    if (angle >= 0) return angle;
    // A tiny negative angle would round up to the full turn.
    return angle + 2 * Pi < 2 * Pi ? angle + 2 * Pi : 0;
}

bool component::MoveToLine::Append(Vec2 position, Vec2 target) {
    Enable();
    const Vec2 from = array.empty() ? position : array.back().target;
    if (from == target) return false;
    const float length = from.distanceTo(target);
    array.push_back({.target = target, .distance = length});
    distance += length;
    float left = 0;
    for (const Waypoint& waypoint : array) left += std::max(waypoint.distance, 0.f);
    haste = left / length;
    return true;
}

component::Follower::Follower() : target(Director::size().at({G_GAME_CONFIG::OFFSET(), G_GAME_CONFIG::OFFSET()})) {}
