// The supply box that a player is opening, and the arrow that points at the nearest air drop.
#pragma once

#include <map>
#include <memory>

#include "engine/Geometry.h"
#include "engine/Signal.h"
#include "engine/Weak.h"

class Node;

namespace classic {

class ItemNode;
class Player;

class PlayerBoxes {
public:
    explicit PlayerBoxes(Player& player);

    void openBox(ItemNode& box);
    void cancelOpenBox();
    // The server has answered.
    void successOpenBox(bool success);
    // Null while the player isn't opening a box.
    ItemNode* Box() const { return _box.get(); }

    // Called every frame while the local player lives, and at the death.
    void updateArrowSign();

private:
    Player& _player;
    Weak<ItemNode> _box;
    std::map<int, Vec2> _airdrops; // the air drops on the map, by their keys
    std::shared_ptr<Node> _boxArrowSign;
    std::shared_ptr<Node> _boxArrowItem;
    Connections _events;
};

} // namespace classic
