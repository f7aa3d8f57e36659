// How far the player has come in each dungeon. The server tells it once, at the login; from then on the model follows
// the runs itself.
#pragma once

#include <map>
#include <vector>

#include "engine/Signal.h"

struct GC_PVE_GAME_OVER;
struct GC_REQUEST_LOGIN;

struct DungeonProgress {
    int raidsId = 0;
    int levels = 0;
    int best = 0; // the most levels cleared in one run; above `levels` in the endless trial
    bool locked = false;

    bool IsCleared() const { return best >= levels; }
};

class LevelViewModule {
public:
    static constexpr int Tutorial = 6001000;

    static LevelViewModule& get();

    LevelViewModule();

    void SetData(const GC_REQUEST_LOGIN& reply);
    // When a run has ended.
    void UpdateLevel(const GC_PVE_GAME_OVER& result);

    // In the order in which they open, the tutorial first.
    std::vector<DungeonProgress> Dungeons() const;
    // The tutorial for a newcomer who is alone, else the newest open dungeon.
    int Recommended(bool alone) const;
    // True until the player has finished the tutorial or begun another dungeon.
    bool IsNewcomer() const { return Recommended(true) == Tutorial; }

private:
    void _EnterRoom(int levelId);
    void _Record(int raidsId, int clearedLevels);

    std::map<int, int> _best;
    int _maxRaidsId = Tutorial + 1;
    // About the present or last run: a result doesn't name the level, and the tutorial's names another dungeon.
    int _runRaidsId = 0;
    int _runLevel = 0;
    int _runCleared = 0;
    Connections _events;
};
