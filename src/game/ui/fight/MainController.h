// The controls of the hub: the move stick and the trigger button. The main view adds it at the screen's bottom-left
// corner, below its own buttons.
#pragma once

#include "engine/Node.h"

class MainController : public Node {
public:
    static std::shared_ptr<MainController> Create();

    MainController();
};
