// What the player owns: purse, heroes, guns, equipment, flags, parachutes, dances. Every message about it is handled
// here (BelongingsReplies.cpp), in any scene and before any screen gets it. So screens read what is owned from the
// modules that keep it (`UserInfo`, `SkinDataManager`, `BattleCaDataManager`, `EquipModule`, `WeaponModule`), show what
// was given, and never add to it.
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

// A balance that a message tells, or nothing. Pass the message's field itself: its type shows how large it can be.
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

// Called every time the modules are loaded.
void listen();

// The only place where a gain is added. If the message also tells balances, call `keep` with them afterwards.
void book(const std::vector<Gain>& gains);
// A balance too large for its message isn't kept, but asked for.
void keep(const Purse& purse);
// Does both, for a module that handles the reply of that name itself. If the reply is late, the balances may include it
// already, so this asks for everything instead.
void bookReply(std::string_view name, const std::vector<Gain>& gains, const Purse& purse = {});
// The player's own record, from the login or from the player's card.
void take(const record::UserInfo& player);

// Asks again for everything that a lost, late or repeated message may have told. This is cheap, and happens once a
// frame at most. Screens with a list of their own ask for that list when they get ASK_ANEW.
void askAnew();

// The gains in any message's list of items.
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
