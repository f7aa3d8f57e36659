// The arguments of the dungeon's views: `ViewRoute::current().GoTo("GameReviveView", ReviveOffer{...})`. "GameLoadView"
// takes the GC_SWITCH_TO_BATTLE_GROUND itself, "GameNextLoadView" a GC_NEXT_LEVEL or GC_SYN_BATTLE_ROOM.
#pragma once

#include <vector>

struct GrowUpOffer {
    int id = 0; // of a row of the grow table
    int type = 0;
};

// For "GrowUpDialog" and "GrowUpDialogAD", in the server's order.
using GrowUpOffers = std::vector<GrowUpOffer>;

// For "GameReviveView".
struct ReviveOffer {
    static constexpr int Gems = 3;

    bool haveGem = false;
    bool haveMedicine = false;
    bool haveTimes = false;
};
