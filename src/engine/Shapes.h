// A node of plain lines, outlines and filled shapes, given in its own space.
#pragma once

#include <span>

#include "engine/Node.h"
#include "engine/Renderer.h"

class Shapes : public Node {
public:
    static std::shared_ptr<Shapes> create();

    void addLine(Vec2 from, Vec2 to, Color color, float thickness = 1);
    void addOutline(const Rect& rect, Color color, float thickness = 1);
    void addCircle(Vec2 center, float radius, Color color, float thickness = 1);
    // Every corner must be visible from the first, as in a convex shape or a fan.
    void addPolygon(std::span<const Vec2> corners, Color color);
    void clear();

protected:
    void draw(const DrawState& state) override;

private:
    std::vector<Vertex> _vertices;
    std::vector<Vertex> _tinted;
    std::vector<int> _indices;
};
