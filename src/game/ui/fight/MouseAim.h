// The mouse in a dungeon or a newer battle: a click attacks, and the local player's gun follows the pointer. Until the
// mouse moves, and after a finger has touched, the gun finds its targets by itself.
#pragma once

#include "game/ui/fight/FightMouse.h"

class AttackJoystick;

class MouseAim : public FightMouse {
public:
    // The point of the map under the pointer; nothing without a mouse.
    static std::optional<Vec2> PointerOnMap();

    explicit MouseAim(std::shared_ptr<AttackJoystick> attack);
};
