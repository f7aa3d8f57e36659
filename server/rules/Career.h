// What an account remembers of its matches: the season's figures, and the latest ones one by one.
#pragma once

#include "server/rules/World.h"

struct GC_PVP_GAME_OVER;

namespace server::Career {

struct FinishedRun {
    int mode = 0;
    int level = 0; // reached
    int levels = 1;
    int kills = 0;
    int gun = 0;
};

// The player comes first in the result's list.
void noteBattle(Player& player, int mode, const GC_PVP_GAME_OVER& result);
void noteRun(Player& player, const FinishedRun& run);
// How many battles were fought to the end.
int battlesOf(const Account& account);

} // namespace server::Career
