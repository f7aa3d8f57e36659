// A rock that falls on a spot: first its shadow, then the rock from beyond the screen's upper edge.
// Nothing that runs makes one.
#pragma once

#include <functional>

#include "engine/Node.h"

namespace classic {

class Rockfall : public Node {
public:
    Rockfall();
    // `callback` runs when the rock is about to land. Afterwards the whole node is removed.
    void playAnimation(std::function<void()> callback);
};

} // namespace classic
