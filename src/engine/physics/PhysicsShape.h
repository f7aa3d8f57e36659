// The outline of a physics body, and the exact test of two outlines against each other.
#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/Geometry.h"

struct PhysicsShape {
    enum class Kind { Circle, Polygon, EdgeLoop };

    // Both are centered on `offset`.
    static PhysicsShape box(Size size, Vec2 offset = {});
    static PhysicsShape circle(float radius, Vec2 offset = {});
    // The convex hull of any number of corners, in any order.
    static PhysicsShape polygon(std::span<const Vec2> corners);
    // Hollow: only shapes that cross an edge touch it.
    static PhysicsShape edgeLoop(std::span<const Vec2> corners);

    Kind kind = Kind::Polygon;
    std::vector<Vec2> points; // a circle's one point is its center
    float radius = 0;
};

// A shape in world space; the points belong to somebody else.
struct ShapeView {
    PhysicsShape::Kind kind = PhysicsShape::Kind::Polygon;
    std::span<const Vec2> points;
    float radius = 0;
};

// Where two shapes meet.
struct Manifold {
    std::array<Vec2, 2> points;
    size_t count = 0;
    Vec2 normal; // from the first shape to the second
};

// Shapes that only share an edge or a point don't overlap. If two shapes overlap, `manifold` gets at least one point.
bool shapesOverlap(const ShapeView& a, const ShapeView& b, Manifold* manifold = nullptr);
