// Items as lists, results and rewards show them: the icon on the frame of its quality, with the amount in the corner.
//
//     Add(row({createItemTile(ItemType::GOLD, 0, 500), createItemTile(ItemType::EQUIP, award.id)}, 10), at);
#pragma once

#include <memory>
#include <string_view>

class Node;
class Sprite;

inline constexpr float ItemTileSide = 100;

struct ItemLook {
    std::string name;             // a localization key, or the text itself
    std::shared_ptr<Sprite> icon; // null for an item that isn't known
    int quality = 0;
};

// `id` counts within its `ItemType`; currencies have none.
ItemLook itemLook(int itemType, int id = 0);
// Without a `count` no amount shows. An item that isn't known gives null, which rows and grids leave out.
std::shared_ptr<Node> createItemTile(int itemType, int id = 0, int64_t count = 0, float side = ItemTileSide);
// The tile alone, around any content, which is scaled to fit.
std::shared_ptr<Node> createTile(std::shared_ptr<Node> content, int quality = 0, float side = ItemTileSide);
