// One display of the match's info layer, in files of its own. It lies on the layer's lower left corner, so that its
// places are the screen's, and listens for itself.
#pragma once

#include "app/manager/EventManager.h"
#include "engine/Node.h"

namespace classic {

class FightInfoPart : public Node {
public:
    enum class Phase { Prepare, Jump, Fight };

    // The waiting area, the jump, the ground. The last comes again after a resynchronisation.
    virtual void enterPhase(Phase /*phase*/) {}
    // The own player is dead and watches the others.
    virtual void enterObserve() {}
};

// Counts down once a second, and removes the node with the last.
void RunRespawnCountdown(Node& node, int seconds, std::function<void(int left)> show);

} // namespace classic
