#include "game/prefab/map/battle/GasPicture.h"

namespace {

constexpr int GasCorners = 128; // of the circle
constexpr Color GasRim = Color::hex(0xB4F23C), GasColor = {0, 120, 0, 150};

// The rings of the picture, from the inside out. `offset` is the distance from the circle's edge, in widths of the rim.
struct GasRing {
    float offset;
    Color color;
};
constexpr GasRing GasRings[] = {{0, GasRim}, {1, GasRim}, {1, {20, 90, 20, 190}}, {25, GasColor}, {2000, GasColor}};

} // namespace

GasPicture::GasPicture(float rim) : _rim(rim), _vertices(std::size(GasRings) * GasCorners) {
    const int count = static_cast<int>(_vertices.size());
    for (int i = 0; i < count - GasCorners; ++i) {
        const int next = i % GasCorners == GasCorners - 1 ? i + 1 - GasCorners : i + 1;
        for (const int corner : {i, next, i + GasCorners, next, next + GasCorners, i + GasCorners})
            _triangles.push_back(corner);
    }
}

void GasPicture::SetRadius(float radius) {
    for (size_t i = 0; i < _vertices.size(); ++i) {
        const GasRing& ring = GasRings[i / GasCorners];
        const float angle = 2 * Pi * static_cast<float>(i % GasCorners) / GasCorners;
        _vertices[i].position = Vec2::fromAngle(angle) * (radius + ring.offset * _rim);
        _vertices[i].color = ring.color;
    }
}

void GasPicture::draw(const DrawState& state) { Renderer::drawTriangles(nullptr, _vertices, _triangles, state.world); }
