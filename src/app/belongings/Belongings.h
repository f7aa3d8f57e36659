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

// A balance as a message tells it, or nothing. Hand over the message's own number: by its type it is known whether
// there was room for a large one.
class Balance {
public:
    Balance() = default;
    Balance(int64_t told) : _told(told) {}
    Balance(int told);

    bool isCut() const { return _isCut; }
    const std::optional<int64_t>& told() const { return _told; }

private:
    std::optional<int64_t> _told;
    bool _isCut = false;
};

// What a message leaves out stays as it is.
struct Purse {
    Balance gold;
    Balance gems;
    Balance tokens;
    Balance dust;
};

// From the start of the application on.
void listen();

// The one place where a gain is added. A message that also tells the balances has them kept afterwards.
void book(const std::vector<Gain>& gains);
// A balance that was cut isn't kept, but asked for.
void keep(const Purse& purse);
// Both, for a module that hears the reply of that name by itself: a late one may have been counted in what was asked
// for meanwhile.
void bookReply(std::string_view name, const std::vector<Gain>& gains, const Purse& purse = {});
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
