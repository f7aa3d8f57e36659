// The root of what is on the screen; see `Director::replaceScene`.
#pragma once

#include "engine/Node.h"

class Scene : public Node {
public:
    static std::shared_ptr<Scene> create();

    // As large as the screen.
    Scene();
};
