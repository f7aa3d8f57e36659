// How the profile's pages write numbers, durations and ratings.
#pragma once

#include <cstdint>
#include <string>

namespace record {
struct BattleLogInfo;
}

// The room of each page, which shrinks to fit narrow screens.
inline constexpr float ProfilePageWidth = 952;
inline constexpr float ProfilePageHeight = 570;

// To two decimals, without trailing zeros.
std::string formatNum(double x);
// In minutes and seconds.
std::string formatTime(int64_t seconds);
// The order of the battle log: the newest first.
bool sortById(const record::BattleLogInfo& a, const record::BattleLogInfo& b);
// A dungeon's runs are logged too. Their rank is the room that the player has come to, and they have no cups.
bool isDungeonRun(const record::BattleLogInfo& log);
// The picture of the gun that the player had in that match.
std::string getWeaponOf(const record::BattleLogInfo& log);
// The badge of a rating from 0 to 100.
std::string getRatingFrameName(double value);
