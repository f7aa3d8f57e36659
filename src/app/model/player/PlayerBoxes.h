// The supply box that a player is opening, and the arrow that points at the nearest air drop.
#pragma once

#include "engine/Weak.h"

namespace classic {

class ItemNode;
class Player;

class PlayerBoxes {
public:
    explicit PlayerBoxes(Player& player) : _player(player) {}

    void openBox(ItemNode& box);
    void cancelOpenBox();
    // The server has answered.
    void successOpenBox(bool success);
    // Null while none is being opened.
    ItemNode* Box() const { return _box.get(); }

    void updateArrowSign();

private:
    Player& _player;
    Weak<ItemNode> _box;
};

} // namespace classic
