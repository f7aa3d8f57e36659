// The dungeon's game object as the roster, the grow-up module and the controls see it. GameModule is the one of a real
// run.
#pragma once

#include <cstdint>

#include "game/GameDefined.h"
#include "game/GameObject.h"

class BrawlerPrefab;
class BrawlerTeam;
class GameGuideModule;
struct GC_PVE_GAME_OVER;

// Where a player starts in a room, and with how much experience.
struct InitPoint {
    int64_t id = 0;
    float x = 0;
    float y = 0;
    int exp = 0;
};

class DungeonGame : public GameObject {
public:
    bool IsSingleDungeon() const { return Type() == G_GameDefined::GameTypes::S_Dungeon; }
    bool IsMultiMode() const {
        return Type() == G_GameDefined::GameTypes::M_Dungeon || Type() == G_GameDefined::GameTypes::M_Sports;
    }

    // The room's monster waves.
    virtual void SetGroup(int now, int max) = 0;
    virtual bool IsEndGroup() const = 0;
    // Reports a finished step to the room-clear flow.
    virtual void Flow(G_GameDefined::CleanTaskTypes type, int exp = 0) = 0;
    virtual GameGuideModule& Guide() const = 0;
    // The local brawler, while the player steers it.
    virtual BrawlerPrefab* ControlledBrawler() const = 0;
    virtual const BrawlerTeam& GetTeam() const = 0;
    // Null until the run's result has come.
    virtual const GC_PVE_GAME_OVER* OverData() const = 0;
    virtual void LoadHeroSource(int heroId, int gunId) = 0;

    // The server's count of rescues.
    virtual int SupportState() const = 0;
    virtual void SetSupportState(int state) = 0;
    virtual void setLeftTimes(int revives) = 0;
    // Ends the repeated requests for a revive by advert.
    virtual void StopAdvRevive() = 0;
};
