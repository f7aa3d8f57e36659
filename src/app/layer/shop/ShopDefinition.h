// The shop's fixed tables: the kinds of offers, the titles of the sections, and the descriptions of the goods.
#pragma once

#include <string_view>

#include "game/Enums.h"

namespace ShopDefinition {

// The `itemType` of an offer.
namespace ItemTypes {
constexpr int Gem = ItemType::GEM;
constexpr int Gold = ItemType::GOLD;
constexpr int Brawler = ItemType::SKIN;
constexpr int Weapon = ItemType::WEAPON;
constexpr int Dance = ItemType::DANCE;
constexpr int WeaponPower = ItemType::WEAPON_POWER;
constexpr int DoubleBoxPiece = ItemType::DOUBLE_BOX_PIECE;
constexpr int Box = ItemType::SHOP_BOX;
constexpr int Package = ItemType::PACKAGE;
} // namespace ItemTypes

constexpr int SmallBox = 90001;
constexpr int BigBox = 90002;
constexpr int SuperBox = 90003;

// Numbers of sections. From `FirstPackages` on, they sell packages.
namespace Titles {
constexpr int Deals = 1;
constexpr int DoublePieces = 2;
constexpr int Boxes = 3;
constexpr int Gems = 4;
constexpr int Coins = 5;
constexpr int FirstPackages = 6;
} // namespace Titles

struct Title {
    int number = 0;
    const char* name = "";
    std::string_view titleSrc;
    bool independent = false; // one big card instead of a grid
};

// Null for a number that no section has.
const Title* titleData(int number);
// The description of an item type, or of a box by its id; "" if there is none.
const char* ShopItemInfo(int key);

} // namespace ShopDefinition
