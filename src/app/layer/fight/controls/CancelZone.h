// The round field of the first generation's match over which an aim is given up. All aimed controls share it.
#pragma once

#include "engine/Node.h"

class Sprite;

namespace classic {

class CancelZone : public Node {
public:
    CancelZone();

    void Show();
    void Hide();
    // Red while the touch is over it; answers whether it is.
    bool Handle(Vec2 world);

private:
    std::shared_ptr<Sprite> _field;
};

} // namespace classic
