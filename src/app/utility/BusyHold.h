// One hold on the busy sign, for work whose answer may come late: it is released once, and never on a later scene.
#pragma once

#include "engine/Weak.h"

class BusyHold {
public:
    // Does nothing while it is held already.
    void take();
    void release();

private:
    Weak<Node> _scene;
};
