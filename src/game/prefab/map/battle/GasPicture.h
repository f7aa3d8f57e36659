// Gas everywhere but in a circle round the node's origin: on the field, and smaller on the minimap.
#pragma once

#include <array>

#include "engine/Node.h"

class Sprite;

class GasPicture : public Node {
public:
    // `border` is how far the gas reaches beyond the circle's square.
    explicit GasPicture(float border);

    void SetRadius(float radius);

private:
    float _border;
    std::shared_ptr<Sprite> _circle;
    std::array<std::shared_ptr<Sprite>, 4> _boxes;
};
