// The bulbs on the wheel's rim: they take turns, run around while it spins, and all flash for a prize.
#pragma once

#include <vector>

#include "engine/Node.h"

class LuckDrawLights : public Node {
public:
    enum class Show { Resting, Spinning, Won };

    LuckDrawLights();

    void play(Show show);

private:
    void light(int step);

    std::vector<std::shared_ptr<Node>> _glows;
    Show _show = Show::Resting;
    ActionId _turns{};
};
