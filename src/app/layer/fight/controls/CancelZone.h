// The round field of the first generation's match that cancels an aim released over it. All aimed controls share it.
#pragma once

#include "engine/Node.h"

class Sprite;

namespace classic {

class CancelZone : public Node {
public:
    CancelZone();

    void Show();
    void Hide();
    // Returns whether the touch is over the zone, which is then red.
    bool Handle(Vec2 world);

private:
    std::shared_ptr<Sprite> _field;
};

} // namespace classic
