// The tables of the two lucky wheels, by prize id. The local server draws from them too.
#pragma once

#include <array>
#include <map>

#include "game/tables/LuckDrawEntry.h"

struct LuckDrawTables {
    using Table = std::map<int, LuckDrawEntry>;

    // The dungeon wheel's boxes open after this many draws in a day.
    static constexpr std::array BoxDraws{3, 6, 10};

    static LuckDrawTables Read();

    Table award;          // the dungeon wheel's
    Table gift;           // in its three boxes
    Table battleTurnable; // the sports wheel's
};
