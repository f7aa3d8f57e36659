// A shape in the physics world, as an unseen child of the node it stands for:
//
//     wall->addChild(PhysicsBody::create(PhysicsShape::box(size), {.category = Wall, .mask = Hero | Bullet}));
//
// It follows that node's position, rotation and scale, and is in the world while it is on stage, hidden or not. Its
// own position is the shape's offset from the node's origin.
#pragma once

#include <cstdint>

#include "engine/Node.h"
#include "engine/physics/PhysicsShape.h"

struct PhysicsFilter {
    static constexpr uint32_t All = 0xFFFFFFFF;

    uint32_t category = All;
    uint32_t mask = All;
    int group = 0; // two of the same negative group never meet
    uint32_t layers = All;

    // Each mask must hold the other's category, and the layers must share a bit.
    constexpr bool meets(const PhysicsFilter& other) const {
        return (mask & other.category) && (other.mask & category) && (layers & other.layers) &&
               (group >= 0 || group != other.group);
    }
    constexpr bool operator==(const PhysicsFilter&) const = default;
};

class PhysicsBody : public Node {
public:
    static std::shared_ptr<PhysicsBody> create(PhysicsShape shape, PhysicsFilter filter = {});

    PhysicsBody(PhysicsShape shape, PhysicsFilter filter);
    ~PhysicsBody() override;

    // The body's parent while on stage. In contact and query callbacks it still exists, even if it has been removed.
    Node* owner() const { return _owner; }
    const PhysicsShape& shape() const { return _shape; }
    const PhysicsFilter& filter() const { return _filter; }
    void setFilter(const PhysicsFilter& filter) { _filter = filter; }

    // For walls and scenery, of which there may be thousands: static bodies never meet each other, and a query sees
    // one that has moved only after the next step.
    void setStatic(bool isStatic) { _static = isStatic; }
    bool isStatic() const { return _static; }

protected:
    void onEnter() override;
    void onExit() override;

private:
    friend class PhysicsWorld;

    struct Bounds {
        float left = 0, bottom = 0, right = 0, top = 0;

        bool meets(const Bounds& b) const {
            return left <= b.right && b.left <= right && bottom <= b.top && b.bottom <= top;
        }
    };

    // The place of a node, remembered during one pass, since most owners have the same parent.
    struct Place {
        const Node* node = nullptr;
        Affine world;
    };

    Affine worldFrom(Place& place) const;
    // Brings the shape in world space up to date; false when it hasn't moved.
    bool follow(Place& place);
    ShapeView view() const { return {_shape.kind, _worldPoints, _worldRadius}; }

    PhysicsShape _shape;
    PhysicsFilter _filter;
    bool _static = false;
    Node* _owner = nullptr;

    std::optional<Affine> _followed;
    std::vector<Vec2> _worldPoints;
    float _worldRadius = 0;
    Bounds _bounds;

    uint64_t _id = 0; // grows with every entry into the world; 0 outside it
    size_t _index = 0;
    bool _inGrid = false;
    uint64_t _lastVisit = 0;
    int _touches = 0;
};
