// The stick that walks in the first generation's match. It takes the touches in the screen's lower left corner, and the
// keys W, A, S and D on a desktop.
#pragma once

#include <vector>

#include "engine/Node.h"

namespace classic {

class MoveStick : public Node {
public:
    // Its position is the stick's resting place.
    MoveStick();

    // Disabling releases the stick, which ignores all input until it is enabled again.
    void setEnabled(bool enabled);
    void release();

private:
    bool onKey(const KeyEvent& event);
    void start(Vec2 point);
    void steer(Vec2 offset);
    // Passes the direction on to the player.
    void turn();

    std::shared_ptr<Node> _art;
    std::shared_ptr<Node> _bg;
    std::shared_ptr<Node> _knob;
    float _radius = 0;
    Vec2 _startPos; // the start of the drag
    std::optional<int> _touchId;
    std::vector<Key> _keys;          // in the order of pressing
    std::optional<float> _moveAngle; // the direction that the player got last, in radians
    bool _isEnabled = true;
};

} // namespace classic
