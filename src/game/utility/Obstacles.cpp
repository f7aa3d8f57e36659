#include "game/utility/Obstacles.h"

#include <numeric>

#include "engine/physics/Physics.h"

namespace {

constexpr float HeadOn = 0.17f; // the sine of ten degrees
constexpr int Halvings = 7;
constexpr float Slack = 1; // so that a body exactly at the shooter's place still counts

// The way along a wall on one axis, on which the walker's direction has this share.
float slide(float share, float length, float offset) {
    if (length <= 0) return offset;
    return std::abs(share) < HeadOn ? offset - share * length : std::copysign(length, share);
}

Vec2 middleOf(const PhysicsBody& body) {
    const std::vector<Vec2>& points = body.shape().points;
    return body.toWorld(std::accumulate(points.begin(), points.end(), Vec2{}) / static_cast<float>(points.size()));
}

} // namespace

Vec2 Obstacles::CheckCollisionWall(Vec2 from, Vec2 offset, float rad, float length,
                                   const std::function<bool(Vec2)>& isBlocked) {
    // A brawler who has got into a wall may walk out of it.
    if (!isBlocked(from + offset) || isBlocked(from)) return from + offset;
    const bool isUpright = isBlocked({from.x + offset.x, from.y});
    const Vec2 along =
        isUpright ? Vec2{0, slide(std::sin(rad), length, offset.y)} : Vec2{slide(std::cos(rad), length, offset.x), 0};
    return isBlocked(from + along) ? from : from + along;
}

bool Obstacles::areBetween(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts) {
    bool found = false;
    Physics::queryLine(from, to, walls, [&](const PhysicsBody& body) {
        found = !counts || counts(body);
        return !found;
    });
    return found;
}

Vec2 Obstacles::reach(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts) {
    if (!areBetween(from, to, walls, counts)) return to;
    float free = 0;
    float blocked = 1;
    for (int i = 0; i < Halvings; ++i) {
        const float middle = (free + blocked) / 2;
        (areBetween(from, lerp(from, to, middle), walls, counts) ? blocked : free) = middle;
    }
    return lerp(from, to, blocked);
}

Vec2 Obstacles::reachPastPeople(Vec2 hands, Vec2 muzzle, float width, const PhysicsFilter& people,
                                const Choice& counts) {
    const Vec2 way = muzzle - hands;
    if (way == Vec2{}) return muzzle;
    const auto isAhead = [&](const PhysicsBody& body) {
        return (middleOf(body) - hands).dot(way.normalized()) > -Slack && counts(body);
    };
    Vec2 nearest = muzzle;
    for (const float side : {0.f, -0.5f, 0.5f}) {
        const Vec2 beside = Vec2{-way.y, way.x}.normalized() * (side * width);
        const Vec2 end = reach(hands + beside, muzzle + beside, people, isAhead) - beside;
        if (end.distanceTo(hands) < nearest.distanceTo(hands)) nearest = end;
    }
    return nearest;
}
