// What the battle's round buttons and small sticks are made of.
#pragma once

#include "engine/Node.h"

class JoystickCDTimer;
class Sprite;

namespace SlotParts {

// A finger or pointer this near to a cancel mark's center is on it.
constexpr float CancelReach = 45;

// A shaded slot; `icon` may be null.
std::shared_ptr<Node> face(std::shared_ptr<Node> icon = nullptr);
// A dark sweep with the seconds left.
std::shared_ptr<JoystickCDTimer> coolDown(float seconds = 0);
// Where the player drops an aim.
std::shared_ptr<Sprite> cancelMark();

} // namespace SlotParts
