// The shop's fixed tables: what its offers are, how the sections are headed, and what is said of the goods.
#pragma once

#include <string_view>

namespace ShopDefinition {

// The `itemType` of an offer. They aren't all those of `ItemType`.
namespace ItemTypes {
constexpr int Gem = 1;
constexpr int Gold = 2;
constexpr int Brawler = 3;
constexpr int Weapon = 10;
constexpr int Dance = 17;
constexpr int WeaponPower = 21;
constexpr int DoubleBoxPiece = 23;
constexpr int Box = 24;
constexpr int Package = 25;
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
    bool independent = false; // one big card in the place of a grid
};

// Null for a number that no section has.
const Title* titleData(int number);
// By item type, or for a box by its id; "" where there is nothing to say.
const char* ShopItemInfo(int key);

} // namespace ShopDefinition
