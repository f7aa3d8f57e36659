// The physics world. It never simulates: it tells when bodies that are moved by hand begin and cease to touch, and
// which of them lie in an area. It steps by itself once a frame, after all frame handlers. Places are world points.
#pragma once

#include <functional>
#include <span>

#include "engine/physics/PhysicsBody.h"

struct Contact {
    enum class Phase { Begin, Separate };

    Phase phase;
    // `a` entered the world first.
    PhysicsBody& a;
    PhysicsBody& b;
    // One or two places where they met when the contact began; valid during the call.
    std::span<const Vec2> points;
    Vec2 normal; // from a to b
};

namespace Physics {

// Each contact begins once and separates once. A body that is removed, or whose filter no longer fits, separates in
// the next step; if that happens before its turn in a step, its contact never begins. A listener may do anything to
// the bodies.
Connection onContact(std::function<void(const Contact&)> listener);

// Gets each body whose shape overlaps the area and whose filter meets the query's, the oldest first, until it returns
// false.
using QueryCallback = std::function<bool(PhysicsBody&)>;
void queryRect(const Rect& rect, const PhysicsFilter& filter, const QueryCallback& callback);
void queryLine(Vec2 from, Vec2 to, const PhysicsFilter& filter, const QueryCallback& callback);
void queryCircle(Vec2 center, float radius, const PhysicsFilter& filter, const QueryCallback& callback);

// Runs an extra step at once.
void step();
size_t bodyCount();

} // namespace Physics
