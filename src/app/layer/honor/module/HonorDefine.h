// The trophy road's data about its rewards, which the server names only by id and count.
#pragma once

#include <optional>
#include <string_view>

namespace HonorDefine {

enum class ItemState {
    None,         // its cups aren't reached
    Complete,     // reached, and not claimed
    CompleteWait, // the first of the complete ones, which can be claimed now
    Owned,        // claimed
};

// The size of a reward's card.
enum class Size { Small = 1, Normal, Big };

enum class Types {
    None = 0,
    Weapon = 1,
    Box = 2,
    Trial = 3, // a trial card
    Gold = 4,
    Diamonds = 5,
    Face = 7,
    Parachute = 8,
    Flag = 9,
    Painting = 10, // a weapon's skin
    Role = 11,
    Dance = 12, // belongs to one hero
    PublicDance = 13,
    Fragment = 14,
    Power = 15, // a weapon's energy
    Doubles = 16,
};

struct Item {
    int min = 0, max = 0; // the reward ids that it stands for
    Types type = Types::None;
    Size board = Size::Normal;
    std::string_view texture = {};  // "%d" stands for the reward id; empty where a skeleton or a gun is shown
    int i18nId = 0;                 // of its description, where that isn't the reward id
    int role = 0;                   // the hero who dances
    std::string_view typeDesc = {}; // text that names the kind; only for a big card
};

// Null for an id that the road doesn't know.
const Item* GetItemInfo(int id);

} // namespace HonorDefine
