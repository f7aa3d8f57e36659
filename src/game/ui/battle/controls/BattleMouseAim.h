// The mouse in a battle: the gun follows the pointer, and the left button is the attack stick from wherever nothing
// else takes the click. Until the mouse moves, and after a finger has touched, the gun finds its targets by itself.
#pragma once

#include "engine/Node.h"

class BattleMouseAim : public Node {
public:
    // For the control layer of a desktop; it covers the whole screen.
    static std::shared_ptr<BattleMouseAim> Create();

    BattleMouseAim();

private:
    void aim();

    bool _isHeld = false;
    std::optional<Vec2> _restingAt; // the pointer's place while the player uses fingers
};
