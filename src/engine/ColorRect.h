// A rectangle of one color, placed by its lower-left corner.
#pragma once

#include "engine/Node.h"

class ColorRect : public Node {
public:
    // The color's alpha is the node's opacity.
    static std::shared_ptr<ColorRect> create(Color color, Size size);
    // As large as the screen.
    static std::shared_ptr<ColorRect> create(Color color);

    ColorRect(Color color, Size size);

protected:
    void draw(const DrawState& state) override;
};
