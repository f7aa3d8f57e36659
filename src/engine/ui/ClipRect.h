// A window: its children are drawn, and touched, only inside its box. Placed by its lower-left corner.
#pragma once

#include "engine/Node.h"

class ClipRect : public Node {
public:
    static std::shared_ptr<ClipRect> create(Size size);

    explicit ClipRect(Size size);

    bool letsTouchIn(Vec2 world) const override { return hit(world); }

protected:
    void drawContents(const DrawState& state) override;
};
