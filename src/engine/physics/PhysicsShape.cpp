#include "engine/physics/PhysicsShape.h"

#include <limits>

namespace {

using Kind = PhysicsShape::Kind;
using Corners = std::span<const Vec2>;

constexpr float Infinity = std::numeric_limits<float>::infinity();

Vec2 after(Corners corners, size_t i) { return corners[i + 1 == corners.size() ? 0 : i + 1]; }

// The corners may run either way. A polygon without area contains nothing.
bool contains(Corners polygon, Vec2 point) {
    bool left = false;
    bool right = false;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const float side = (after(polygon, i) - polygon[i]).cross(point - polygon[i]);
        left |= side > 0;
        right |= side < 0;
    }
    return left != right;
}

Vec2 middleOf(Corners corners) {
    Vec2 sum;
    for (const Vec2 corner : corners) sum += corner;
    return sum / static_cast<float>(corners.size());
}

Vec2 nearestOnOutline(Corners polygon, Vec2 point) {
    Vec2 nearest = polygon[0];
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2 edge = after(polygon, i) - polygon[i];
        if (edge.lengthSquared() == 0) continue;
        const Vec2 foot =
            polygon[i] + edge * std::clamp((point - polygon[i]).dot(edge) / edge.lengthSquared(), 0.f, 1.f);
        if ((foot - point).lengthSquared() < (nearest - point).lengthSquared()) nearest = foot;
    }
    return nearest;
}

bool circleAndCircle(const ShapeView& a, const ShapeView& b, Manifold* manifold) {
    const Vec2 gap = b.points[0] - a.points[0];
    const float reach = a.radius + b.radius;
    if (gap.lengthSquared() >= reach * reach) return false;
    if (manifold) *manifold = {{a.points[0] + gap * (a.radius / reach)}, 1, gap.normalized()};
    return true;
}

bool circleAndPolygon(const ShapeView& circle, Corners polygon, Manifold* manifold) {
    const Vec2 centre = circle.points[0];
    const Vec2 nearest = nearestOnOutline(polygon, centre);
    const bool inside = contains(polygon, centre);
    if (!inside && (nearest - centre).lengthSquared() >= circle.radius * circle.radius) return false;
    if (manifold)
        *manifold = {{inside ? centre : nearest}, 1, (inside ? centre - nearest : nearest - centre).normalized()};
    return true;
}

struct Interval {
    float low = Infinity;
    float high = -Infinity;
};

Interval project(Corners corners, Vec2 axis) {
    Interval interval;
    for (const Vec2 corner : corners) {
        const float along = corner.dot(axis);
        interval = {std::min(interval.low, along), std::max(interval.high, along)};
    }
    return interval;
}

// The shortest way to push the second shape out of the first.
struct Escape {
    float depth = Infinity;
    Vec2 direction;
};

bool anEdgeSeparates(Corners edges, Corners a, Corners b, Escape& escape) {
    for (size_t i = 0; i < edges.size(); ++i) {
        const Vec2 edge = after(edges, i) - edges[i];
        if (edge.lengthSquared() == 0) continue;
        const Vec2 axis = Vec2{edge.y, -edge.x}.normalized();
        const Interval first = project(a, axis);
        const Interval second = project(b, axis);
        const float forward = first.high - second.low;
        const float backward = second.high - first.low;
        const float depth = std::min(forward, backward);
        if (depth <= 0) return true;
        if (depth < escape.depth) escape = {depth, forward < backward ? axis : -axis};
    }
    return false;
}

void findCrossings(Corners a, Corners b, Manifold& manifold) {
    for (size_t i = 0; i < a.size(); ++i) {
        const Vec2 edge = after(a, i) - a[i];
        for (size_t j = 0; j < b.size() && manifold.count < manifold.points.size(); ++j) {
            const Vec2 other = after(b, j) - b[j];
            const float slant = edge.cross(other);
            if (slant == 0) continue;
            const float alongA = (b[j] - a[i]).cross(other) / slant;
            const float alongB = (b[j] - a[i]).cross(edge) / slant;
            if (alongA >= 0 && alongA <= 1 && alongB >= 0 && alongB <= 1) {
                manifold.points[manifold.count++] = a[i] + edge * alongA;
            }
        }
    }
}

bool polygonAndPolygon(Corners a, Corners b, Manifold* manifold) {
    Escape escape;
    if (anEdgeSeparates(a, a, b, escape) || anEdgeSeparates(b, a, b, escape)) return false;
    if (escape.depth == Infinity) return false; // two bare points
    if (!manifold) return true;
    *manifold = {.normal = escape.direction};
    findCrossings(a, b, *manifold);
    if (manifold->count == 0) manifold->points[manifold->count++] = middleOf(contains(b, a[0]) ? a : b);
    return true;
}

bool overlapReversed(const ShapeView& a, const ShapeView& b, Manifold* manifold) {
    if (!shapesOverlap(b, a, manifold)) return false;
    if (manifold) manifold->normal = -manifold->normal;
    return true;
}

bool loopAndShape(Corners loop, const ShapeView& other, Manifold* manifold) {
    for (size_t i = 0; i < loop.size(); ++i) {
        const std::array edge{loop[i], after(loop, i)};
        if (shapesOverlap({Kind::Polygon, edge}, other, manifold)) return true;
    }
    return false;
}

} // namespace

PhysicsShape PhysicsShape::box(Size size, Vec2 offset) {
    const Rect box = Rect::around(offset, size);
    return {Kind::Polygon, {box.origin(), {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}}};
}

PhysicsShape PhysicsShape::circle(float radius, Vec2 offset) { return {Kind::Circle, {offset}, std::abs(radius)}; }

// The lower hull from the left, then the upper one back.
PhysicsShape PhysicsShape::polygon(Corners corners) {
    std::vector<Vec2> sorted(corners.begin(), corners.end());
    std::erase_if(sorted, [](Vec2 corner) { return !std::isfinite(corner.x + corner.y); });
    if (sorted.size() < 3) return {Kind::Polygon, sorted};
    std::sort(sorted.begin(), sorted.end(), [](Vec2 a, Vec2 b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
    std::vector<Vec2> hull;
    for (int half = 0; half < 2; ++half) {
        const size_t start = hull.size();
        for (const Vec2 corner : sorted) {
            while (hull.size() >= start + 2 && (hull.back() - hull[hull.size() - 2]).cross(corner - hull.back()) <= 0) {
                hull.pop_back();
            }
            hull.push_back(corner);
        }
        hull.pop_back();
        std::reverse(sorted.begin(), sorted.end());
    }
    return {Kind::Polygon, hull};
}

PhysicsShape PhysicsShape::edgeLoop(Corners corners) { return {Kind::EdgeLoop, {corners.begin(), corners.end()}}; }

bool shapesOverlap(const ShapeView& a, const ShapeView& b, Manifold* manifold) {
    if (a.points.empty() || b.points.empty()) return false;
    if (a.kind == Kind::EdgeLoop) return loopAndShape(a.points, b, manifold);
    if (b.kind == Kind::EdgeLoop) return overlapReversed(a, b, manifold);
    if (a.kind == Kind::Circle) {
        return b.kind == Kind::Circle ? circleAndCircle(a, b, manifold) : circleAndPolygon(a, b.points, manifold);
    }
    return b.kind == Kind::Circle ? overlapReversed(a, b, manifold) : polygonAndPolygon(a.points, b.points, manifold);
}
