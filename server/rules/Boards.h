// The leaderboards: what matches bring the players there, and what their places earn.
#pragma once

#include "server/rules/World.h"

struct GC_PVE_GAME_OVER;
struct GC_PVP_GAME_OVER;

namespace server {

// The `rankType` of the board for the waves of the first generation's challenge. Only that generation shows it.
inline constexpr int ClassicChallenge = 8;

// Counts a finished battle for the player, who comes first in the result's list.
void scoreBattle(Player& player, const GC_PVP_GAME_OVER& result);
void scoreDungeon(Player& player, const GC_PVE_GAME_OVER& result, int clearedFloors);
// Counts the wave reached in the first generation's challenge. `partner` is 0 for a player alone.
void scoreSiege(Player& player, int64_t partner, int wave);

// After a day has ended, mails its rewards to players who are online. The others get them at their next login.
void settleBoards(World& world);

} // namespace server
