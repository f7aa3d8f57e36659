// The leaderboards that exist, by the server's type number, and how the screen shows each.
#pragma once

namespace RankTypes {
enum : int {
    None = 0,
    DailyBattleVictory = 1,
    Dailykill = 2,
    Power = 9,
    Cohorts = 10,
    Skipmatch = 11,
    Intimacy = 12,
    InfiniteOne = 13,
    InfiniteTwo = 14
};
}

struct RankConfigInfo {
    int rankType;
    const char* RankTypeText; // in the log
    const char* name;         // on the tab
    const char* StatisticsExplain;
    bool isSingle;  // false: each row ranks a pair
    bool haveLevel; // each dungeon has rows of its own
    bool haveTime;
    bool haveTitle;
    // A text that tells what the daily reward is for, on a board that is never reset; else null.
    const char* deedOfTheDay = nullptr;

    // Null for a type that this client doesn't know.
    static const RankConfigInfo* find(int rankType);
};
