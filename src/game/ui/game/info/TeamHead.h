// A player's portrait, name and hit points; for one who is down, the endurance that is left. It also tells
// when the player is offline.
#pragma once

#include "engine/Node.h"

class BrawlerData;

class TeamHead : public Node {
public:
    explicit TeamHead(BrawlerData& player);
};
