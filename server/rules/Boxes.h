// The lobby's two boxes, which fill with what matches give.
#pragma once

#include "app/layer/shop/ShopDefinition.h"
#include "server/rules/World.h"

namespace server::LobbyBoxes {

constexpr int Silver = ShopDefinition::SmallBox, Gold = ShopDefinition::BigBox, Super = ShopDefinition::SuperBox;

void noteBattle(Player& player, int kills, int cups);
// Counts a dungeon run with that many cleared rooms.
void noteRun(Player& player, int rooms);
// The fragments of the box that this item is a piece of. Null for another item.
int* fragmentsOf(Account& account, int itemId);
void show(Player& player);
// Draws the contents of a box for this player, to be given with `payReward`. The trophy road has such boxes too. Empty
// if there is no such box.
std::vector<record::Reward> draw(Player& player, int boxId);

} // namespace server::LobbyBoxes
