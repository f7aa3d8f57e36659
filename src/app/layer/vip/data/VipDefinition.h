// What each VIP level brings, apart from the numbers in the table Vip.
#pragma once

#include <span>
#include <string_view>

#include "game/Enums.h"

namespace VipDefinition {

// The only kinds of item in a VIP gift bag.
namespace ItemTypes {
enum { None = 0, Gold = ItemType::GOLD, Token = ItemType::FUNGIBLE };
}

enum class GroupBagTypes { None, Week, Privildge };

enum class VipTypes {
    None,
    GoldMaxUp,
    GoldAddition,
    ExpMaxUp,
    ExpAddition,
    Logo,
    RoleGive,
    RoleBuyVip,
    WeaponGive,
    VipShopOpen,
    VipTitle,
    SeasonExpAddition
};

struct Privilege {
    VipTypes type = VipTypes::None;
    std::string_view icon;  // a frame's name without "#" and ".png"
    std::string_view title; // a text key
    int value = 1;
};

constexpr int TopLevel = 7;

// None outside levels 1 to `TopLevel`.
std::span<const Privilege> privilegesOf(int level);

} // namespace VipDefinition
