#include "engine/physics/PhysicsBody.h"

#include <cstring>
#include <limits>

#include "engine/physics/PhysicsWorld.h"

std::shared_ptr<PhysicsBody> PhysicsBody::create(PhysicsShape shape, PhysicsFilter filter) {
    return std::make_shared<PhysicsBody>(std::move(shape), filter);
}

PhysicsBody::PhysicsBody(PhysicsShape shape, PhysicsFilter filter)
    : _shape(std::move(shape)), _filter(filter), _worldPoints(_shape.points) {
    setVisible(false);
}

PhysicsBody::~PhysicsBody() {
    if (_id) PhysicsWorld::instance().remove(*this);
}

void PhysicsBody::onEnter() {
    _owner = parent();
    PhysicsWorld::instance().add(*this);
}

void PhysicsBody::onExit() {
    if (_id) PhysicsWorld::instance().remove(*this);
}

Affine PhysicsBody::worldFrom(Place& place) const {
    const Node* above = parent() ? parent()->parent() : nullptr;
    if (!above) return toWorld();
    if (place.node != above) place = {above, above->toWorld()};
    return place.world * parent()->toParent() * toParent();
}

bool PhysicsBody::follow(Place& place) {
    const Affine world = worldFrom(place);
    if (_followed && std::memcmp(&world, &*_followed, sizeof world) == 0) return false;
    _followed = world;

    constexpr float Far = std::numeric_limits<float>::infinity();
    constexpr Bounds Nowhere{Far, Far, -Far, -Far};
    _bounds = Nowhere;
    if (_shape.radius > 0) {
        _worldRadius = _shape.radius * std::max(Vec2{world.a, world.b}.length(), Vec2{world.c, world.d}.length());
    }
    for (size_t i = 0; i < _worldPoints.size(); ++i) {
        const Vec2 p = _worldPoints[i] = world.apply(_shape.points[i]);
        if (!std::isfinite(p.x + p.y + _worldRadius)) {
            _bounds = Nowhere;
            break;
        }
        _bounds = {std::min(_bounds.left, p.x - _worldRadius), std::min(_bounds.bottom, p.y - _worldRadius),
                   std::max(_bounds.right, p.x + _worldRadius), std::max(_bounds.top, p.y + _worldRadius)};
    }
    return true;
}
