// The mouse in a fight of either generation: a click fires, even on a button of the fight, since those buttons have
// keys. Anything above the fight, such as a dialog or the cards after a room, is clicked as usual.
#pragma once

#include "engine/Node.h"

class FightMouse : public Node {
public:
    // `trigger` is the control that attacks by touch. While it is hidden or covered nothing fires, and every button is
    // clicked as usual.
    FightMouse(Node& trigger, std::function<void(bool held)> hold);

private:
    bool isFiring() const;

    Weak<Node> _trigger;
};
