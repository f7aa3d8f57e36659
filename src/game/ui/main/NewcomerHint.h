// Tells a newcomer what comes next, from the training to the end of the first dungeon: a word beside the move stick,
// and an arrow over the place on the hub.
#pragma once

#include <string>

#include "engine/Node.h"

class NewcomerHint : public Node {
public:
    // Whether there is a next step to show.
    static bool IsNeeded();

    NewcomerHint();

    void onRemoved() override;

private:
    void _Update();
    void _PointAt(int triggerType);

    std::string _text;
    Weak<Node> _plate;
    Weak<Node> _arrow; // on the map
};
