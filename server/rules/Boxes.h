// The lobby's two boxes, which fill with what matches give.
#pragma once

#include "app/layer/shop/ShopDefinition.h"
#include "server/rules/World.h"

namespace server::LobbyBoxes {

constexpr int Silver = ShopDefinition::SmallBox, Gold = ShopDefinition::BigBox, Super = ShopDefinition::SuperBox;

void noteBattle(Player& player, int kills, int cups);
// Of a dungeon, with that many rooms cleared.
void noteRun(Player& player, int rooms);
// The fragments of one of the two, as some packs have them. Null for another item.
int* fragmentsOf(Account& account, int itemId);
void show(Player& player);
// What such a box holds for this player at this moment, to be given with `payReward`. The trophy road has some too.
// Empty without such a box.
std::vector<record::Reward> draw(Player& player, int boxId);

} // namespace server::LobbyBoxes
