// Shared by the parts of the lucky-wheel page: their places, the look of prizes, and small animations.
#pragma once

#include <memory>
#include <string>

#include "engine/Geometry.h"

class Node;
class Sprite;
class UIButton;
struct LuckDrawEntry;

namespace LuckDrawLook {

// The radius of the unscaled wheel, with its rim. `wheelScale` fits it to the screen.
constexpr float WheelRadius = 222;
float wheelScale();
// The scale of the wheel's large pictures, which have a finer resolution.
constexpr float FineScale = 1 / 1.3f;
Vec2 wheelPlace();
// The middle of the column beside the wheel; the buttons are below it.
Vec2 columnPlace();
constexpr Vec2 UpperButton{0, -125}, LowerButton{0, -217};

// Scales the icon to `room`, and adds the stage of a piece of equipment. An unknown item gives an empty node.
std::shared_ptr<Node> createPrizeIcon(const LuckDrawEntry& prize, float room);
std::string prizeName(const LuckDrawEntry& prize);

// After the delay the node swells into place.
void bounceIn(Node& node, float delay);
// Adds the sign of an ad before the button's text.
std::shared_ptr<Sprite> addVideoMark(UIButton& button);
// An animation that repeats as long as the node exists.
std::shared_ptr<Sprite> createLoop(const char* frames, int count);

} // namespace LuckDrawLook
