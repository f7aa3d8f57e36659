// What a touch would meet, for those who must know without touching: a control that also answers a key. And what it has
// just met.
#pragma once

#include "engine/Input.h"
#include "engine/Weak.h"

namespace Input {
// Whether a touch there would get to the node or one below it: it is shown, and no shield or button lies in front.
bool reaches(const Node& node, Vec2 location);

struct Release {
    Weak<Node> node; // none while the listeners of `onTouch` hear of it
    Vec2 location;
    int number = 0; // of the touch: several nodes may hear of the same one
};
// Set only while somebody hears that a touch has ended.
const std::optional<Release>& currentRelease();
// The tap at hand, if there is one, asks the server for something: a double click does so once.
void noteAsked();
} // namespace Input
