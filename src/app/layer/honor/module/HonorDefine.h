// What the trophy road's screens know of its rewards, which the server names by id and count only.
#pragma once

#include <optional>
#include <string_view>

namespace HonorDefine {

enum class ItemState {
    None,         // its cups aren't reached
    Complete,     // reached, and not claimed
    CompleteWait, // the one among these that can be claimed now
    Owned,        // claimed
};

// Of a reward's card.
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
    Dance = 12, // one hero's own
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
    std::string_view typeDesc = {}; // text that names the kind; only a big card's
};

// Null for an id that the road doesn't know.
const Item* GetItemInfo(int id);

} // namespace HonorDefine
