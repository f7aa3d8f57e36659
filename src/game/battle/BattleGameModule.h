// The game object of a last-one-standing match. It owns the match's modules and its two maps, and knows how far the
// match has come. Everything in the match reaches it through `BattleGameModule::Current()`.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string_view>

#include "engine/Signal.h"
#include "engine/Weak.h"
#include "game/GameDefined.h"
#include "game/GameObject.h"
#include "game/battle/BattleGameDefined.h"

class BattleAudioEngine;
class BattleBrawlerManager;
class BattleBrawlerPrefab;
class BattleChatModule;
class BattleGameSystem;
class BattleHeartBeatSystem;
class BattleItemModule;
class BattleMapPrefab;
class BattleMapPropsModule;
class BattlePropsModule;
class BattleRelinkModule;
class BattleResModule;
class BattleSingleM;
class BattleTeamModule;
class Entity;
struct AirplaneStart;
struct GC_PVP_CHECK_GAME_OVER;
struct GC_PVP_GAME_OVER;
struct GC_START_COOL_DOWN;
struct GC_SWITCH_TO_BATTLE_GROUND;

class BattleGameModule : public GameObject {
public:
    using BattleState = G_GameDefined::BattleState;

    // The scene's roots must be set.
    static std::shared_ptr<BattleGameModule> Create() { return std::make_shared<BattleGameModule>(); }
    // Null outside a battle.
    static BattleGameModule* Current() { return GameObject::Current<BattleGameModule>(); }
    // The local player's figure. Null outside a battle, and while it isn't shown.
    static BattleBrawlerPrefab* OwnBrawler();

    BattleGameModule();
    ~BattleGameModule() override;

    // --- The match, driven by the scene and the loading view.

    // The object must stand in its slot by now. Opens the loading view.
    void Start(const GC_SWITCH_TO_BATTLE_GROUND& data);
    // Everything is loaded. `startData` is there when the battle began meanwhile.
    void OnEnter(const AirplaneStart* startData = nullptr);
    // Leaves the waiting area for the airplane. In a battle that is already running, it only lets a player board who
    // has come back and hasn't jumped yet.
    void OnStartBattle(const AirplaneStart& data);
    void OnUpdate(float dt) override;
    // The last call; never made from inside `OnUpdate`.
    void OnExit();

    // --- How far it has come.

    // One of BattleGameDefined::SceneTypes.
    int SceneState() const { return _sceneState; }
    void SetSceneState(int state) { _sceneState = state; }
    // What the local player has been through; the states add up. A new one is announced by BattleStateChange.
    void SetFlowState(BattleState state, bool send = true);
    bool HasFlowState(BattleState state) const { return _flow.contains(state); }
    void ClearFlowState(BattleState state) { _flow.erase(state); }
    // The waiting ends when `Clock::now()` reaches this; 0 while that is unknown.
    int64_t Countdown() const { return _countdown; }
    int Type() const override { return _gameType; }
    CG_BATTLE_STATE SyncData() const override;

    // --- Its end.

    // Null until a result has come.
    const GC_PVP_GAME_OVER* OverData() const { return _gameOverData.get(); }
    void GoToOverView();
    // Leaves for the lobby.
    void SendLeaveRoom();
    void SendFinishNow() override;

    // --- Its parts.

    BattleBrawlerManager& Brawlers() const { return *_brawlers; }
    BattleItemModule& Items() const { return *_items; }
    // What the local player carries.
    BattlePropsModule& Props() const;
    BattleResModule& Resource() const { return *_resource; }
    BattleTeamModule& Team() const { return *_team; }
    // The gas and the airplane.
    BattleSingleM& Single() const { return *_single; }
    BattleChatModule& ChatModule() const { return *_chat; }
    BattleGameSystem& System() const { return *_system; }
    // Null while no map is shown.
    BattleMapPrefab* GetRuningMap() const;
    bool HasBrawler(int64_t userId) const override;

    // --- Pools.

    std::shared_ptr<BulletAnim> GetFlyBullet(int id) override;
    std::shared_ptr<BulletAnim> GetExposionBullet(int id) override;
    std::shared_ptr<Skeleton> GetBrawlerSpine(int modelId) override;
    void PutBrawler(int modelId, std::shared_ptr<Skeleton> spine) override;

    // --- Sounds. A handle is empty when nothing plays.

    SoundHandle PlayAudio(std::string_view path, bool loop = false);
    void StopAudio(SoundHandle handle);
    void StopAllAudio();
    SoundHandle PlayNearlyAudio(std::string_view path, Vec2 point, float range) override;
    void PreloadAudio(std::string_view path);

    // --- Whom the player watches.

    // The camera now follows `target`, gliding there from the one before if `isLerp`.
    void ChangeView(Entity& target, bool isLerp = true);
    // The map is seen with that brawler's eyes from now on. `LookView` also tells the server.
    void LookView(Entity* target);
    void SeeWith(Entity& target);

private:
    struct Map {
        const MapLayout* layout = nullptr;
        Weak<BattleMapPrefab> prefab;
    };

    void _LoadMapData(int mapId);
    void LoadMap();
    void _TakeOff(const AirplaneStart& data);
    bool _IsAboard() const;
    bool _HasLivingPartner() const;
    void _CountLastLook(float dt);
    void _TellRoomEnded();
    void _UpdateSystem(std::string_view key);
    void _OnReceiveGameOver(const GC_PVP_GAME_OVER& message);
    void _OnReceiveCheckGameOver(const GC_PVP_CHECK_GAME_OVER& message);
    void _OnReceiveCountdown(const GC_START_COOL_DOWN& message);
    void _ListenForOutages();
    // The server has ended the match, and the battle link won't bring the result any more.
    void _OnMatchGone();
    BattleHeartBeatSystem& _Links() const;

    int _sceneState = BattleGameDefined::SceneTypes::Waiting;
    int _gameType = 0;
    int _roomId = 0;
    int64_t _countdown = 0;
    std::set<BattleState> _flow;
    std::map<int, Map> _maps;
    std::unique_ptr<GC_PVP_GAME_OVER> _gameOverData;
    float _lastLook = 0; // seconds for which a spectator still sees the winner
    bool _isResultShown = false;
    Connections _events;

    std::shared_ptr<BattleResModule> _resource;
    std::shared_ptr<BattleBrawlerManager> _brawlers;
    std::shared_ptr<BattleGameSystem> _system;
    std::shared_ptr<BattleItemModule> _items;
    std::shared_ptr<BattleSingleM> _single;
    std::shared_ptr<BattleTeamModule> _team;
    std::shared_ptr<BattleRelinkModule> _relink;
    std::shared_ptr<BattleMapPropsModule> _mapProps;
    std::shared_ptr<BattleChatModule> _chat;
    std::shared_ptr<BattleAudioEngine> _audio;
};
