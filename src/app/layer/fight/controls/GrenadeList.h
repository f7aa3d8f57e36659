// The props that the local player carries besides those on the two buttons. A chosen one goes onto a button.
#pragma once

#include <functional>

#include "engine/Node.h"

namespace classic {

struct GearItem;
class Player;

// The props that the list would show.
std::vector<const GearItem*> ListedGrenades(const Player& player);

class GrenadeList : public Node {
public:
    GrenadeList(const Player& player, std::function<void(int id)> onChoose, std::function<void()> onBack);
};

} // namespace classic
