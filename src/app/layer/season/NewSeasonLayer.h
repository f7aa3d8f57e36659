// Greets the player in a new season, over everything but notices, and remembers when.
//     std::make_shared<NewSeasonLayer>()->popup();
#pragma once

#include "engine/Node.h"

class NewSeasonLayer : public Node {
public:
    NewSeasonLayer();

    void popup();
};
