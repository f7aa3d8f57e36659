// A window: its children are drawn, and touched, only inside its box. Placed by its lower-left corner.
#pragma once

#include "engine/Node.h"

class ClipRect : public Node {
public:
    static std::shared_ptr<ClipRect> create(Size size);

    explicit ClipRect(Size size);

    void setClipping(bool clipping) { _clipping = clipping; }
    bool letsTouchIn(Vec2 world) const override { return !_clipping || hit(world); }

protected:
    void drawContents(const DrawState& state) override;

private:
    bool _clipping = true;
};
