// The card that presents a battle hero who has just joined the player. It covers the screen around its own centre, and
// a tap closes it once the player has had time to look.
#pragma once

#include "engine/Node.h"

class GetNewBrawlers : public Node {
public:
    static std::shared_ptr<GetNewBrawlers> Create(int heroId) { return std::make_shared<GetNewBrawlers>(heroId); }

    explicit GetNewBrawlers(int heroId);
};
