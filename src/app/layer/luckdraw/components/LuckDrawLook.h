// What the parts of the lucky-wheel page share: where they stand, how prizes look, and how things come up.
#pragma once

#include <memory>
#include <string>

#include "engine/Geometry.h"

class Node;
class Sprite;
class UIButton;
struct LuckDrawEntry;

namespace LuckDrawLook {

// The wheel is drawn this large, with its rim, and scaled to what the screen has room for.
constexpr float WheelRadius = 222;
float wheelScale();
// Its large pictures are drawn finer than they are shown.
constexpr float FineScale = 1 / 1.3f;
Vec2 wheelPlace();
// The middle of what stands beside the wheel; its buttons are below.
Vec2 columnPlace();
constexpr Vec2 UpperButton{0, -125}, LowerButton{0, -217};

// Fits the room, and shows the stage of a piece of equipment. An item that isn't known gives an empty node.
std::shared_ptr<Node> createPrizeIcon(const LuckDrawEntry& prize, float room);
std::string prizeName(const LuckDrawEntry& prize);

// After the delay the node swells into place.
void bounceIn(Node& node, float delay);
// The sign of an advert, before the button's text.
std::shared_ptr<Sprite> addVideoMark(UIButton& button);
// A run of frames that repeats as long as the node is there.
std::shared_ptr<Sprite> createLoop(const char* frames, int count);

} // namespace LuckDrawLook
