// The titles that players can earn, and whether the player has come to the lobby from a dungeon.
#pragma once

#include <vector>

#include "engine/Modules.h"

struct TitleRow {
    // An `unlockType`: `parameterType` is then the leaderboard, and the places from `aimbegin` to `aimend` earn it.
    static constexpr int ByLeaderboard = 1;

    int id = 0;
    int unlockType = 0;
    int parameterType = 0;
    int aimbegin = 0;
    int aimend = 0;
};

class TitleDataManager {
public:
    static TitleDataManager& getInstance() { return Modules::get<TitleDataManager>(); }
    TitleDataManager();

    // In the table's order, in which the places of a leaderboard ascend.
    const std::vector<TitleRow>& getTitleConfig() const { return _titles; }

    // True from the start of a dungeon until the player next leaves the lobby.
    void setIsMainFromAdventure(bool fromAdventure) { _isMainFromAdventure = fromAdventure; }
    bool isMainFromAdventure() const { return _isMainFromAdventure; }

private:
    std::vector<TitleRow> _titles;
    bool _isMainFromAdventure = false;
};
