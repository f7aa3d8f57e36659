// The choice of a grow-up ability after a cleared room: keeps the server's offers, opens their dialog, hands picks to
// the brawlers, and moves the room-clear flow on when the choosing is over.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/Signal.h"
#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/ui/game/DungeonViewArgs.h"

class BrawlerManager;
class DungeonGame;
struct GC_CHOICE_BUFF;
struct GC_COST_ADV_ADD_BUFF;
struct GC_PVE_BATTLE_BUFF;
struct GC_SYN_BATTLE_BUFF;
struct GC_SYN_OTHERS_BUFFS;

class BrawlerGrowUpModule {
public:
    enum class ShowTypes { Normal = 0, AD = 1 };

    // Both outlive the module.
    BrawlerGrowUpModule(DungeonGame& game, BrawlerManager& brawlerManager);

    // It listens to the server only while a level runs.
    void Start();
    void OnExitLevel() { Stop(); }
    void Stop() { _events.clear(); }
    void ExitGame();

    // The server's state number of the local player's choices.
    int SynCounter() const { return _synCounter; }
    // Returns null and logs a line for an unknown id.
    const GrowData* Get(int id) const;
    // The data of that player; without an id, of the local player. Null if the roster has no such brawler.
    BrawlerData* BrawlerGrow(std::optional<int64_t> userId = std::nullopt) const;

    void LoadGrowUpToCache(const GC_PVE_BATTLE_BUFF& data);
    // Opens the dialog of the pending offers, or finishes the flow's grow-up step when there is nothing to choose.
    void ShowGrowUpDialog();

private:
    void _OnReceiveChoice(const GC_CHOICE_BUFF& message);
    void _OnReceiveSyn(const GC_SYN_BATTLE_BUFF& message);
    void _OnReceiveSynOthers(const GC_SYN_OTHERS_BUFFS& message);
    void _OnReceiveCost(const GC_COST_ADV_ADD_BUFF& message);
    void _OnRevived();

    void _SetOffers(const std::vector<record::Buff>& buffs);
    // Closes the dialogs, then shows these offers or gives the controls back.
    void _GoOnWith(const std::vector<record::Buff>& offers);
    void _Finish();
    std::vector<record::Buff> _Known(std::vector<record::Buff> list) const;

    DungeonGame& _game;
    BrawlerManager& _brawlerManager;
    GrowUpOffers _offers;
    GrowUpOffers _unanswered; // offers whose dialog was opened, or waits for a revive
    ShowTypes _showType = ShowTypes::Normal;
    int _synCounter = 0;
    Connections _events;
};
