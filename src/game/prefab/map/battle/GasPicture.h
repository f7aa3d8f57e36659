// Draws gas everywhere except in a circle around the node's origin: on the field, and smaller on the minimap.
#pragma once

#include <vector>

#include "engine/Node.h"
#include "engine/Renderer.h"

class GasPicture : public Node {
public:
    // `rim` is how thick the line around the safe ground is, in the node's units.
    explicit GasPicture(float rim);

    void SetRadius(float radius);

protected:
    void draw(const DrawState& state) override;

private:
    float _rim;
    std::vector<Vertex> _vertices;
    std::vector<int> _triangles;
};
