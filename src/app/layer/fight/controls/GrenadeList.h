// The props that the own player carries beside those on the two buttons, to be put onto one of them.
#pragma once

#include <functional>

#include "engine/Node.h"

namespace classic {

struct GearItem;
class Player;

// Those that the list would show.
std::vector<const GearItem*> ListedGrenades(const Player& player);

class GrenadeList : public Node {
public:
    GrenadeList(const Player& player, std::function<void(int id)> onChoose, std::function<void()> onBack);
};

} // namespace classic
