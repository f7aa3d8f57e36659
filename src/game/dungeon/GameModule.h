// The game object of a dungeon run. It owns the roster, the systems, the drops, the room's map and the room-clear flow,
// and keeps level, wave and room state. Everything in the run reaches it through `GameModule::Current()`.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Action.h"
#include "engine/Geometry.h"
#include "engine/Signal.h"
#include "engine/Weak.h"
#include "game/dungeon/DungeonGame.h"
#include "varogame/Property.h"

class BrawlerGrowUpModule;
class BrawlerManager;
class BrawlerPrefab;
class BrawlerTeam;
class GameFlow;
class GameGuideModule;
class GameResModule;
class GameSystem;
class MapAllEquipGroups;
class MapAllExp;
class MapPrefab;
struct GC_ADD_PVE_ROLE;
struct GC_PVE_GAME_OVER;
struct GC_SWITCH_TO_BATTLE_GROUND;
struct GC_SYN_PVE_PLAYER;
struct MapLayout;
struct VideoOutcome;

// A level as the server announces it.
struct LevelInfo {
    int levelId = 0;
    int mapId = 0;
    int group = 0;
    int maxGroup = 0;
    std::vector<int> monsters;
    bool isBossRoom = false;

    template <class Message>
    static LevelInfo of(const Message& m) {
        return {m.levelId, m.mapId, m.group, m.maxGroup, m.monsters, m.isBossRoom == 1};
    }
};

class GameModule : public DungeonGame {
public:
    static std::shared_ptr<GameModule> Create();
    // Null outside a dungeon.
    static GameModule* Current() { return GameObject::Current<GameModule>(); }

    GameModule();
    ~GameModule() override;

    Property<int> level;
    Property<int> nowGroup; // the room's wave of monsters
    Property<int> maxGroup;

    // --- The run, driven by the scene and its views. The scene's roots must be set.

    void Start(const GC_SWITCH_TO_BATTLE_GROUND& data);
    void LoadInitLevelCache(const GC_SWITCH_TO_BATTLE_GROUND& data);
    void LoadBrawlersToCache(const GC_ADD_PVE_ROLE& data);
    void LoadBrawlersToCache(const GC_SYN_PVE_PLAYER& data);
    void LoadLevelCache(const LevelInfo& data, const std::vector<InitPoint>& initPointArray, bool isSyn);
    // Builds the loaded level's room.
    void UpdateMap();
    void OnEnterLevel();
    void OnExitLevel();
    void OnUpdate(float dt) override;
    // Above 2 the players are waiting for each other and cannot act.
    void OnUpdateRealState(int roomState);
    // Gives the run up; the server answers with the result.
    void SendFinishNow() override;
    // Leaves for the lobby.
    void SendLeaveRoom();
    // The last call; a second one does nothing.
    void Exit();

    // --- State.

    int Level() const override { return level.get(); }
    void SetLevel(int v) { level.set(v, true); }
    // All cleared rooms, as the dungeons' cards and the leaderboards count them.
    int clearedRooms() const;
    int RaidsId() const { return _raidsId; }
    int RoomId() const { return _roomId; }
    bool BossRoom() const { return _isBossRoom; }
    int RoomState() const { return _sceneState; }
    int Group() const { return nowGroup.get(); }
    int MaxGroup() const override { return maxGroup.get(); }
    void SetGroup(int now, int max) override;
    bool IsEndGroup() const override { return Group() == MaxGroup(); }
    int Type() const override { return _gameType; }
    bool IsRuning() const { return _runing; }
    // Null until a level is loaded.
    const MapLayout* MapInfo() const override { return _mapData; }
    ::MapPrefab* MapPrefab() const { return _map.get(); }
    bool IsCleanAndExit() const;
    // Null until the result has come.
    const GC_PVE_GAME_OVER* OverData() const override { return _gameOverData.get(); }
    int SupportState() const override { return _supportState; }
    void SetSupportState(int v) override { _supportState = v; }
    // The revives left to a player who is alone.
    int getLeftTimes() const { return _LeftTimes; }
    void setLeftTimes(int v) override { _LeftTimes = v; }
    // Ends the repeated requests for a revive by advert.
    void StopAdvRevive() override { _advCount = -1; }
    CG_BATTLE_STATE SyncData() const override;

    // --- Its parts.

    GameGuideModule& Guide() const override { return *_guide; }
    BrawlerManager& Brawlers() const { return *_brawlerManager; }
    BrawlerGrowUpModule& GrowUp() const { return *_growup; }
    GameSystem& System() const { return *_system; }
    ::MapAllExp& MapAllExp() const { return *_exp; }
    // Reports a finished step of the room's clearing; `exp` goes with PickUpExp.
    void Flow(G_GameDefined::CleanTaskTypes type, int exp = 0) override;
    void PickUpAllEquips();
    void PickUpAllExp();

    // --- Brawlers; null for one that the roster doesn't list.

    // Without an id, the local player's.
    BrawlerPrefab* GetBrawler(std::optional<int64_t> id = std::nullopt) const;
    bool HasBrawler(int64_t userId) const override { return GetBrawler(userId) != nullptr; }
    const std::map<int64_t, Weak<BrawlerPrefab>>& GetAll() const;
    std::optional<Vec2> GetBrawlerDeadPoint(int64_t id) const;
    const BrawlerTeam& GetTeam() const override;
    // The local brawler, while the player steers it.
    BrawlerPrefab* ControlledBrawler() const override;

    void CleanAllBullet();
    void ShockScreen();

    // --- Resources and pools.

    GameResModule& Res() const { return *_gameRes; }
    void LoadHeroSource(int heroId, int gunId) override;
    std::shared_ptr<BulletAnim> GetFlyBullet(int id) override;
    std::shared_ptr<BulletAnim> GetExposionBullet(int id) override;
    std::shared_ptr<Skeleton> GetBrawlerSpine(int modelId) override;
    void PutBrawler(int modelId, std::shared_ptr<Skeleton> spine) override;

private:
    void _LoadLevel(const LevelInfo& data);
    void _PlayRoomMusic();
    void _OnVideoResurgence(const VideoOutcome& video);
    void _OnVideoResurgenceTopOn(const VideoOutcome& video);
    void _SendAdvRevive();
    void _OnReceiveGameOver(const GC_PVE_GAME_OVER& message);

    const MapLayout* _mapData = nullptr;
    Weak<::MapPrefab> _map;
    int _roomId = 0;
    int _raidsId = 0;
    bool _isBossRoom = false;
    int _gameType = 0;
    int _sceneState = 0;
    bool _runing = false;
    bool _exited = false;
    std::unique_ptr<GC_PVE_GAME_OVER> _gameOverData;
    int _advCount = -1; // updates since the last request for a revive by advert; -1 while there is none
    int _supportState = 0;
    int _LeftTimes = 0;
    std::string _bgm;

    std::shared_ptr<GameGuideModule> _guide;
    std::shared_ptr<BrawlerManager> _brawlerManager;
    std::shared_ptr<BrawlerGrowUpModule> _growup;
    std::shared_ptr<GameSystem> _system;
    std::shared_ptr<GameResModule> _gameRes;
    std::shared_ptr<MapAllEquipGroups> _equip;
    std::shared_ptr<::MapAllExp> _exp;
    std::shared_ptr<GameFlow> _flow;

    Connections _events; // of the running level
    Connection _gameOverListener;
};
