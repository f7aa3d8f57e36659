// Points, sizes, rectangles and transforms. Units are points, x to the right, y up.
#pragma once

#include <algorithm>
#include <cmath>

inline constexpr float Pi = 3.14159265358979323846f;

constexpr float toRadians(float degrees) { return degrees * Pi / 180; }
constexpr float toDegrees(float radians) { return radians * 180 / Pi; }

// The constructors take any numbers, so that layouts can mix ints, floats and doubles inside braces.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(auto x, auto y) : x(static_cast<float>(x)), y(static_cast<float>(y)) {}

    // The unit vector at `radians`, counter-clockwise from +x.
    static Vec2 fromAngle(float radians) { return {std::cos(radians), std::sin(radians)}; }

    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    constexpr Vec2& operator*=(float factor) { return *this = *this * factor; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float dot(Vec2 other) const { return x * other.x + y * other.y; }
    constexpr float cross(Vec2 other) const { return x * other.y - y * other.x; }
    constexpr float lengthSquared() const { return dot(*this); }
    float length() const { return std::sqrt(lengthSquared()); }
    float distanceTo(Vec2 other) const { return (other - *this).length(); }
    // Radians in (-pi, pi], counter-clockwise from +x.
    float angle() const { return std::atan2(y, x); }
    // (0, 0) stays (0, 0).
    Vec2 normalized() const { return lengthSquared() > 0 ? *this / length() : Vec2{}; }
    Vec2 rotated(float radians) const {
        const Vec2 turn = fromAngle(radians);
        return {x * turn.x - y * turn.y, x * turn.y + y * turn.x};
    }
};

constexpr Vec2 lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }

struct Size {
    float width = 0;
    float height = 0;

    constexpr Size() = default;
    constexpr Size(auto width, auto height) : width(static_cast<float>(width)), height(static_cast<float>(height)) {}

    constexpr Size operator*(float factor) const { return {width * factor, height * factor}; }
    constexpr bool operator==(const Size&) const = default;
    constexpr Vec2 center() const { return {width / 2, height / 2}; }
    // The point at these fractions of the size: `size.at(Anchor::TopRight)`.
    constexpr Vec2 at(Vec2 fraction) const { return {width * fraction.x, height * fraction.y}; }
};

// (x, y) is the lower-left corner.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr Rect() = default;
    constexpr Rect(auto x, auto y, auto width, auto height)
        : x(static_cast<float>(x)),
          y(static_cast<float>(y)),
          width(static_cast<float>(width)),
          height(static_cast<float>(height)) {}
    constexpr Rect(Vec2 origin, Size size) : Rect(origin.x, origin.y, size.width, size.height) {}

    static constexpr Rect around(Vec2 center, Size size) { return {center - size.center(), size}; }

    constexpr bool operator==(const Rect&) const = default;
    constexpr Vec2 origin() const { return {x, y}; }
    constexpr Size size() const { return {width, height}; }
    constexpr float right() const { return x + width; }
    constexpr float top() const { return y + height; }
    constexpr Vec2 center() const { return origin() + size().center(); }
    constexpr bool empty() const { return !(width > 0 && height > 0); }
    // Edges count as inside.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    constexpr bool intersects(const Rect& r) const {
        return r.x <= right() && x <= r.right() && r.y <= top() && y <= r.top();
    }
    constexpr Rect grown(float margin) const {
        return {x - margin, y - margin, width + 2 * margin, height + 2 * margin};
    }
    constexpr Rect intersection(const Rect& r) const {
        const float left = std::max(x, r.x);
        const float bottom = std::max(y, r.y);
        return {left, bottom, std::max(0.f, std::min(right(), r.right()) - left),
                std::max(0.f, std::min(top(), r.top()) - bottom)};
    }
    // The smallest rectangle around both.
    constexpr Rect joined(const Rect& r) const {
        const float left = std::min(x, r.x), bottom = std::min(y, r.y);
        return {left, bottom, std::max(right(), r.right()) - left, std::max(top(), r.top()) - bottom};
    }
};

// Fractions of a node's own size.
namespace Anchor {
inline constexpr Vec2 BottomLeft{0, 0}, Bottom{0.5, 0}, BottomRight{1, 0};
inline constexpr Vec2 Left{0, 0.5}, Center{0.5, 0.5}, Right{1, 0.5};
inline constexpr Vec2 TopLeft{0, 1}, Top{0.5, 1}, TopRight{1, 1};
} // namespace Anchor

// Maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The smallest upright rectangle around the transformed one.
    Rect apply(const Rect& rect) const;
    // First `inner`, then this.
    constexpr Affine operator*(const Affine& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    // A transform that flattens the plane has no inverse; the result then sends every point far away.
    Affine inverse() const;
};
