// The numbers that the shop shares with the shooting range's exchange and the reward cards.
#pragma once

#include <array>
#include <optional>

namespace ShopDefined {

// The pages at which the shop opens.
enum class PageTypes { Deals, Box, Gems, Coins };

namespace ItemTypes {
constexpr int Gems = 1;
constexpr int Coins = 2;
constexpr int Brawler = 3;
constexpr int Weapon = 10;
constexpr int Flag = 15;
constexpr int Parachute = 16;
constexpr int Dance = 17;
constexpr int Paint = 18;
constexpr int Box = 24;
// The range's currencies.
constexpr int IntergralTicket = 27;
constexpr int SilverTicket = 29;
constexpr int GoldTicket = 28;
// Handed over by customer service.
constexpr int Virtual = 30;
} // namespace ItemTypes

// A dance that one hero alone can do. `brawler` is the hero's role id.
struct HeroDance {
    int id;
    int brawler;
};
inline constexpr std::array DanceKVMap{HeroDance{9017, 100002}, HeroDance{9018, 100004}, HeroDance{9019, 100008},
                                       HeroDance{9020, 100010}};

// The hero whose own dance it is; nothing for one that every hero can do.
constexpr std::optional<int> BrawlerDance(int danceId) {
    for (const HeroDance& dance : DanceKVMap) {
        if (dance.id == danceId) return dance.brawler;
    }
    return {};
}

} // namespace ShopDefined
