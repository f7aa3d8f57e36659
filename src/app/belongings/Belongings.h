// What the player owns: purse, heroes, guns, equipment, flags, parachutes, dances. Every message that tells of it is
// heard here (BelongingsReplies.cpp), in whichever scene it comes and before any screen hears it. So screens read what
// is owned where it is kept (`UserInfo`, `SkinDataManager`, `BattleCaDataManager`, `EquipModule`, `WeaponModule`), show
// what was given, and never add to it.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/Signal.h"

namespace record {
struct UserInfo;
}

namespace Belongings {

struct Gain {
    int itemType = 0; // as the server numbers them
    int id = 0;
    int64_t count = 1;
};

// Balances as the server tells them; what a message leaves out stays as it is.
struct Purse {
    std::optional<int64_t> gold;
    std::optional<int64_t> gems;
    std::optional<int64_t> tokens;
    std::optional<int64_t> dust;
};

// From the start of the application on.
void listen();

// The one place where a gain is added. A message that also tells the balances has them kept afterwards.
void book(const std::vector<Gain>& gains);
// For a module that hears the reply of that name by itself: a late one may have been counted in what was asked for
// meanwhile.
void bookReply(std::string_view name, const std::vector<Gain>& gains);
void keep(const Purse& purse);
// The player's own record, from the login or the own card.
void take(const record::UserInfo& player);

// Asks for all that a message which got lost, or came late or twice, may have told. Cheap, and once a frame at most.
// Screens with a list of their own ask for that when they hear ASK_ANEW.
void askAnew();

// What any of the messages lists as items.
template <class Items>
std::vector<Gain> gainsOf(const Items& items) {
    std::vector<Gain> gains;
    for (const auto& item : items) {
        if constexpr (requires { item.itemId; }) {
            gains.push_back({item.itemType, item.itemId, item.count});
        } else {
            gains.push_back({item.itemType, item.id, item.count});
        }
    }
    return gains;
}

} // namespace Belongings
