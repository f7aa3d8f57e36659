#include "engine/physics/Physics.h"

#include "engine/physics/PhysicsWorld.h"

Connection Physics::onContact(std::function<void(const Contact&)> listener) {
    return PhysicsWorld::instance().contacts.connect(std::move(listener));
}

void Physics::queryRect(const Rect& rect, const PhysicsFilter& filter, const QueryCallback& callback) {
    const std::array<Vec2, 4> corners{
        {rect.origin(), {rect.right(), rect.y}, {rect.right(), rect.top()}, {rect.x, rect.top()}}};
    PhysicsWorld::instance().query({PhysicsShape::Kind::Polygon, corners}, rect, filter, callback);
}

void Physics::queryLine(Vec2 from, Vec2 to, const PhysicsFilter& filter, const QueryCallback& callback) {
    const std::array ends{from, to};
    const Vec2 low{std::min(from.x, to.x), std::min(from.y, to.y)};
    const Rect box{low, {std::abs(to.x - from.x), std::abs(to.y - from.y)}};
    PhysicsWorld::instance().query({PhysicsShape::Kind::Polygon, ends}, box, filter, callback);
}

void Physics::queryCircle(Vec2 center, float radius, const PhysicsFilter& filter, const QueryCallback& callback) {
    PhysicsWorld::instance().query({PhysicsShape::Kind::Circle, {&center, 1}, radius},
                                   Rect::around(center, {2 * radius, 2 * radius}), filter, callback);
}

void Physics::step() { PhysicsWorld::instance().step(); }

size_t Physics::bodyCount() { return PhysicsWorld::instance().bodyCount(); }
