// The part of a node that is made only when it is needed. For Node's own sources.
#pragma once

#include "engine/Node.h"

struct Node::Extras {
    struct RunningAction {
        std::unique_ptr<Action::Step> step;
        Action::Run run;
        ActionId id;
        int tag = 0;
        bool begun = false;
        double time = 0;
    };

    // Stopped actions stay in the list while it is being walked.
    void dropStoppedActions();

    std::vector<std::unique_ptr<RunningAction>> actions;
    bool walkingActions = false;
    bool animated = false;
    // Shared, so that a handler may replace itself while it runs.
    std::shared_ptr<const std::function<void(float)>> frameHandler;
    std::shared_ptr<const TouchHandler> touchHandler;
    KeyHandler keyHandler;
    Connections kept;
    std::vector<std::function<void()>> entered;
    std::vector<std::function<void()>> exited;
};
