#include "game/utility/Obstacles.h"

#include "engine/physics/Physics.h"

namespace {

constexpr float HeadOn = 0.17f; // the sine of ten degrees
constexpr int Halvings = 7;

// On one axis, of which the walker's own direction has this share.
float slide(float share, float length, float offset) {
    if (length <= 0) return offset;
    return std::abs(share) < HeadOn ? offset - share * length : std::copysign(length, share);
}

} // namespace

Vec2 Obstacles::CheckCollisionWall(Vec2 from, Vec2 offset, float rad, float length,
                                   const std::function<bool(Vec2)>& isBlocked) {
    // Whoever has come to stand in a wall may walk out of it.
    if (!isBlocked(from + offset) || isBlocked(from)) return from + offset;
    const bool isUpright = isBlocked({from.x + offset.x, from.y});
    const Vec2 along =
        isUpright ? Vec2{0, slide(std::sin(rad), length, offset.y)} : Vec2{slide(std::cos(rad), length, offset.x), 0};
    return isBlocked(from + along) ? from : from + along;
}

bool Obstacles::areBetween(Vec2 from, Vec2 to, const PhysicsFilter& walls) {
    bool found = false;
    Physics::queryLine(from, to, walls, [&](PhysicsBody&) {
        found = true;
        return false;
    });
    return found;
}

Vec2 Obstacles::reach(Vec2 from, Vec2 to, const PhysicsFilter& walls) {
    if (!areBetween(from, to, walls)) return to;
    float free = 0;
    float blocked = 1;
    for (int i = 0; i < Halvings; ++i) {
        const float middle = (free + blocked) / 2;
        (areBetween(from, lerp(from, to, middle), walls) ? blocked : free) = middle;
    }
    return lerp(from, to, blocked);
}
