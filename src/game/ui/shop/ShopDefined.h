// The numbers that the shop shares with the shooting range's exchange and the reward cards.
#pragma once

#include <array>
#include <optional>

#include "game/Enums.h"

namespace ShopDefined {

// The pages at which the shop opens.
enum class PageTypes { Deals, Box, Gems, Coins };

namespace ItemTypes {
constexpr int Gems = ItemType::GEM;
constexpr int Coins = ItemType::GOLD;
constexpr int Brawler = ItemType::SKIN;
constexpr int Weapon = ItemType::WEAPON;
constexpr int Flag = ItemType::FLAG;
constexpr int Parachute = ItemType::SKYDIVING;
constexpr int Dance = ItemType::DANCE;
constexpr int Paint = ItemType::WEAPON_SKIN;
constexpr int Box = ItemType::SHOP_BOX;
constexpr int IntergralTicket = ItemType::INTEGRAL_TICKET;
constexpr int SilverTicket = ItemType::SILVER_TICKET;
constexpr int GoldTicket = ItemType::GOLD_TICKET;
constexpr int Virtual = ItemType::VIRTUAL;
} // namespace ItemTypes

// A dance that one hero alone can do. `brawler` is the hero's role id.
struct HeroDance {
    int id;
    int brawler;
};
inline constexpr std::array DanceKVMap{HeroDance{9017, 100002}, HeroDance{9018, 100004}, HeroDance{9019, 100008},
                                       HeroDance{9020, 100010}};

// The only hero who can do this dance; nothing if every hero can.
constexpr std::optional<int> BrawlerDance(int danceId) {
    for (const HeroDance& dance : DanceKVMap) {
        if (dance.id == danceId) return dance.brawler;
    }
    return {};
}

} // namespace ShopDefined
