// Explains how the badge of a player's level changes as the level rises. A tap beside the panel closes it.
#pragma once

#include "engine/Node.h"

class PersonLevelHelpLayer : public Node {
public:
    PersonLevelHelpLayer();

    static void popup();

private:
    void addTile(Vec2 at, int level, const char* explanation);

    std::shared_ptr<Node> _panel;
};
