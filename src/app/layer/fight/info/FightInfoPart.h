// One display of the match's info layer, in files of its own. Its origin is the lower left corner of the screen, and it
// has its own listeners.
#pragma once

#include "app/manager/EventManager.h"
#include "engine/Node.h"

namespace classic {

class FightInfoPart : public Node {
public:
    enum class Phase { Prepare, Jump, Fight };

    // The phases: the waiting area, the jump, the ground. The ground is entered again after a resynchronization.
    virtual void enterPhase(Phase /*phase*/) {}
    // The local player is dead and watches the others.
    virtual void enterObserve() {}
};

// Calls `show` once a second with the seconds left, and removes the node at the end.
void RunRespawnCountdown(Node& node, int seconds, std::function<void(int left)> show);

} // namespace classic
