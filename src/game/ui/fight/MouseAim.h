// The mouse in a match: the own gun follows the pointer, and the left button attacks from wherever nothing else takes
// the click. Until the mouse moves, and after a finger has touched, the gun finds its targets by itself.
#pragma once

#include "engine/Node.h"

class AttackJoystick;

class MouseAim : public Node {
public:
    // The point of the map under the pointer; nothing without a mouse.
    static std::optional<Vec2> PointerOnMap();

    // Clicks on these two are their own. A battle has no skill button.
    explicit MouseAim(std::shared_ptr<AttackJoystick> attack, std::shared_ptr<Node> skill = nullptr);

private:
    bool isOverStick(Vec2 location) const;
    void aim();

    std::shared_ptr<AttackJoystick> _attack;
    std::shared_ptr<Node> _skill;
    std::optional<Vec2> _restingAt; // the pointer's place while the player uses fingers
};
