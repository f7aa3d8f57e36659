// The roster of a dungeon run: every living brawler of the room by user id. It creates them from the server's records
// at a fixed pace, applies what the server says about them, reports hits, and decides when the room is cleared.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Signal.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/BrawlerTeam.h"

class BattleHpEffectManager;
class DungeonGame;
struct Debug_Hit;
struct GameBrawlerSuicide;
struct InitPoint;
struct GC_ADD_PVE_ROLE;
struct GC_ATTACK_STATE;
struct GC_CHANGE_HP;
struct GC_MOVE_POSITION;
struct GC_PLAYER_LEAVE;
struct GC_RESPAWN;
struct GC_SUPPORT_PARTNER;
struct GC_SYN_PVE_PLAYER;
struct GC_TEAMMATE_OUTLINE;
struct GC_TEAMMATE_RECONNECT;
struct GC_USE_HERO_SKILL;

class BrawlerManager {
public:
    using Brawlers = std::map<int64_t, Weak<BrawlerPrefab>>;

    // `game` outlives the roster.
    explicit BrawlerManager(DungeonGame& game);
    ~BrawlerManager();

    // A room begins: its players fade in, and the roster listens to the server.
    void Start();
    // Only stops listening.
    void Stop() { _events.clear(); }
    // The room is left: its players fade out and stay listed, its monsters die.
    void OnExitLevel();
    // The match is over: every brawler is destroyed.
    void ExitGame();
    // Creates the waiting brawlers, one at a time.
    void OnUpdate(float dt);
    // Creates one waiting brawler now, even between rooms. Returns false if none was waiting.
    bool UpdateCreateBrawler();

    // For the loading screens, which receive players before the roster listens. With the counter of a full sync, the
    // list replaces the cache, or is dropped if the roster is up to date.
    void LoadBrawlersToCache(const std::vector<record::PvePlayerCombatInfo>& array,
                             std::optional<int> synCounter = std::nullopt);
    // Refreshes the cached brawlers that are in the room, and queues the other living ones.
    void _AddCacheBrawlers();
    void SetInitPoint(const std::vector<InitPoint>& points);
    // Places the local brawler.
    void UpdateLevel(const record::PlayerCombatInfo& playerInfo);

    // Without an id, the local brawler. Null when it is dead, or not created yet.
    BrawlerPrefab* Get(std::optional<int64_t> userId = std::nullopt) const;
    const Brawlers& GetAll() const { return _brawlers; }
    // Where that brawler died in this room.
    std::optional<Vec2> GetDeadPoint(int64_t userId) const;
    // The players' records as last received.
    std::vector<BrawlerSource> PlayerSourceArray() const;

    // The number of changes to the roster, which the server counts as well. The digest contains it.
    int SynCounter() const { return _synCounter; }
    void OnReceiveReady() { ++_synCounter; }
    // The digest's list of the players' buff states, which a dungeon leaves empty.
    std::vector<record::PlayerBuffStates> SynBuffArray() const;

    bool IsCleanAndExit() const;
    void CleanAllMonsters();
    // Offers the revive if `fallen` is the local player, and there is nobody else in the run or everybody else has
    // left.
    void _CheckPopupRespawn(const record::PlayerCombatInfo& fallen);

    void SetTeam(const GC_SWITCH_TO_BATTLE_GROUND& data) { _team.SetData(data); }
    const BrawlerTeam& GetTeam() const { return _team; }

private:
    // The players and the monsters in `_brawlers`, copied for loops that may change it.
    std::vector<BrawlerPrefab*> _Players() const;
    std::vector<BrawlerPrefab*> _Monsters() const;

    bool _IsWaiting(int64_t userId) const;
    void _Queue(const BrawlerSource& info);
    void _Unqueue(const std::function<bool(const BrawlerSource&)>& matches);
    // Returns whether the brawler is in `_brawlers` afterwards.
    bool _AddBrawler(const BrawlerSource& info);
    std::shared_ptr<BrawlerPrefab> _CreatePlayer(const BrawlerSource& info);
    void _Announce(BrawlerPrefab& brawler);
    void _SyncBrawler(BrawlerSource info);
    void _SynMonster(const BrawlerPrefab& monster, const BrawlerSource& info);
    void _SynHero(BrawlerPrefab& brawler);
    void _RemoveBrawler(int64_t userId, bool isSyn = false);
    void _RemoveDead(const BrawlerPrefab& brawler, bool isSyn = false);
    void _OnCheckOpenDoor();
    void _UpdateFllowTarget();

    // These are defined in BrawlerManagerEvents.cpp.
    void _Listen();
    bool _IsAlone() const;
    void _AskForAll();
    void _OnContact(const Debug_Hit& hit);
    void _OnCallRemoveBrawler();
    void _OnSuicideEvent(const GameBrawlerSuicide& event);
    void _OnReceiveChangeHp(GC_CHANGE_HP message);
    bool _ChangeDurability(BrawlerPrefab& brawler, const GC_CHANGE_HP& message);
    void _Damage(BrawlerPrefab& brawler, const GC_CHANGE_HP& message);
    void _OnReceiveSyncBrawler(const GC_SYN_PVE_PLAYER& message);
    void _OnReceiveAddRole(const GC_ADD_PVE_ROLE& message);
    void _OnTherapyPartner(const GC_SUPPORT_PARTNER& message);
    void _OnReceiveMovePosition(const GC_MOVE_POSITION& message);
    void _OnReceiveShoot(const GC_PLAYER_SHOOT& message);
    void _OnReceiveAttack(const GC_ATTACK_STATE& message);
    void _OnReceiveOutLine(const GC_TEAMMATE_OUTLINE& message);
    void _OnReceiveOnLine(const GC_TEAMMATE_RECONNECT& message);
    void _OnReceivePlayerExitGame(const GC_PLAYER_LEAVE& message);
    void _OnReceiveSkill(const GC_USE_HERO_SKILL& message);
    void _OnReceiveRespawn(const GC_RESPAWN& message);
    void _OnReceiveAddBuff(const GC_ADD_PVE_BUFF& message);
    void _OnReceiveRemoveBuff(const GC_REMOVE_PVE_BUFF& message);
    void _PlayerExitGame(int64_t userId);

    DungeonGame& _game;
    Brawlers _brawlers;
    std::vector<BrawlerSource> _brawlerBuffer; // waiting to be created, the last one first
    std::vector<record::PvePlayerCombatInfo> _cacheBrawlerArray;
    std::map<int64_t, Vec2> _deadPointArray;
    BrawlerSource _fallen; // the local player's record at the last death
    BrawlerTeam _team;
    std::unique_ptr<BattleHpEffectManager> _hpEffectManager;
    float _dtTimer;
    bool _runing = false;
    bool _isOpen = false; // the room counts as cleared, and nothing hurts the local player anymore
    int _synCounter = 0;
    int _leftMonster = 0;          // in `_brawlers` or waiting
    int _runingBrawlerCounter = 0; // in the scene, the dying included
    Connections _events;
};
