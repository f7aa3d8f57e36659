#include "engine/Shapes.h"

#include <array>

namespace {
constexpr int CircleSegments = 64;

Vec2 onCircle(Vec2 center, float radius, int segment) {
    return center + Vec2::fromAngle(2 * Pi * static_cast<float>(segment) / CircleSegments) * radius;
}
} // namespace

std::shared_ptr<Shapes> Shapes::create() { return std::make_shared<Shapes>(); }

void Shapes::addLine(Vec2 from, Vec2 to, Color color, float thickness) {
    const Vec2 along = (to - from).normalized() * (thickness / 2);
    const Vec2 side{-along.y, along.x};
    addPolygon(std::array{from - side, to - side, to + side, from + side}, color);
}

void Shapes::addOutline(const Rect& rect, Color color, float thickness) {
    const float half = thickness / 2;
    for (const float y : {rect.y, rect.top()}) addLine({rect.x - half, y}, {rect.right() + half, y}, color, thickness);
    for (const float x : {rect.x, rect.right()}) addLine({x, rect.y + half}, {x, rect.top() - half}, color, thickness);
}

void Shapes::addCircle(Vec2 center, float radius, Color color, float thickness) {
    const float inner = radius - thickness / 2;
    const float outer = radius + thickness / 2;
    for (int i = 0; i < CircleSegments; ++i) {
        addPolygon(std::array{onCircle(center, inner, i), onCircle(center, outer, i), onCircle(center, outer, i + 1),
                              onCircle(center, inner, i + 1)},
                   color);
    }
}

void Shapes::addPolygon(std::span<const Vec2> corners, Color color) {
    const int first = static_cast<int>(_vertices.size());
    for (const Vec2 corner : corners) _vertices.push_back({corner, color});
    for (int i = first + 2; i < static_cast<int>(_vertices.size()); ++i)
        _indices.insert(_indices.end(), {first, i - 1, i});
}

void Shapes::clear() {
    _vertices.clear();
    _indices.clear();
}

void Shapes::draw(const DrawState& state) {
    _tinted = _vertices;
    for (Vertex& vertex : _tinted) vertex.color = vertex.color * state.color;
    Renderer::drawTriangles(nullptr, _tinted, _indices, state.world);
}
