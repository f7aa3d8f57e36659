// The leaderboards: what matches bring the players there, and what their places earn.
#pragma once

#include "server/rules/World.h"

struct GC_PVE_GAME_OVER;
struct GC_PVP_GAME_OVER;

namespace server {

// The `rankType` of the first generation's board, which it alone shows: the waves of its challenge.
inline constexpr int ClassicChallenge = 8;

// How a match ended for the player, who is the first in the result's list.
void scoreBattle(Player& player, const GC_PVP_GAME_OVER& result);
void scoreDungeon(Player& player, const GC_PVE_GAME_OVER& result, int clearedFloors);
// The wave that was reached in the first generation's challenge; who is alone has a `partner` of 0.
void scoreSiege(Player& player, int64_t partner, int wave);

// Once a day has ended: what the places of those who are there have earned comes by mail. Who was away gets it at the
// next login.
void settleBoards(World& world);

} // namespace server
