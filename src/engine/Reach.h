// Tells which node a touch would reach, for controls that a key triggers too, and where a touch has just ended.
#pragma once

#include "engine/Input.h"
#include "engine/Weak.h"

namespace Input {
// Whether a touch there would reach the node or one below it: it is shown, and no shield or button lies in front.
bool reaches(const Node& node, Vec2 location);

struct Release {
    Weak<Node> node; // none while the listeners of `onTouch` hear of it
    Vec2 location;
    int number = 0; // of the touch: several nodes may hear of the same one
};
// Set only while somebody hears that a touch has ended.
const std::optional<Release>& currentRelease();
// Notes that the current tap, if there is one, has sent a request to the server: a double click sends it only once.
void noteAsked();
} // namespace Input
