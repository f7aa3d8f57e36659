// The emote picker of the hub: the dances in use for the player's hero. A tap on one sends it and closes the picker; a
// tap elsewhere only closes it. It places itself in a full-screen parent.
#pragma once

#include "engine/Node.h"

class DanceView : public Node {
public:
    static std::shared_ptr<DanceView> Create() { return std::make_shared<DanceView>(); }

    DanceView();
    void Destroy() { removeFromParent(); }

private:
    void _OnClickDance(int id);
    void _OnClickClose() { Destroy(); }
};
