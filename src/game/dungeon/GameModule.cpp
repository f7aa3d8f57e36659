#include "game/dungeon/GameModule.h"

#include "app/events/GameEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/VideoEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/GameFlow.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/dungeon/GameResModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/GameSystem.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/growup/BrawlerGrowUpModule.h"
#include "game/prefab/map/MapPrefab.h"
#include "game/prefab/map/equipment/MapAllEquipGroups.h"
#include "game/prefab/map/exp/MapAllExp.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/tables/GameData.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/utility/GroundShake.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr int RealUpdate = 20; // updates between two requests for a revive by advert
constexpr int LastPlayableState = 2;
constexpr int BareRoom = 10014; // for a room that this build doesn't know
constexpr std::string_view BossMusic = "bgm_boss_1.mp3";

struct DungeonMusic {
    int firstId;
    int lastId;
    std::string_view file;
};

constexpr DungeonMusic RaidsIdMusic[] = {
    {6001001, 6001002, "raidsId_music_forest.mp3"},
    {6001003, 6001004, "raidsId_music_classroom.mp3"},
    {6001005, 6001007, "raidsId_music_jail.mp3"},
    {6001008, 6001010, "raidsId_music_snowfield.mp3"},
};

// Empty for a room without music.
std::string roomMusic(int raidsId, bool isBossRoom) {
    if (isBossRoom) return fmt::format("music/{}", BossMusic);
    for (const DungeonMusic& music : RaidsIdMusic) {
        if (raidsId >= music.firstId && raidsId <= music.lastId) return fmt::format("music/{}", music.file);
    }
    return {};
}

void takeOwnProgress(GameModule& game, const std::vector<record::PvePlayerCombatInfo>& players) {
    for (const auto& player : players) {
        if (player.playerCombatInfo.userId != UserInfo::getUserId()) continue;
        game.SetSupportState(player.teamSupportState);
        game.MapAllExp().InitExp(player.choiseExp);
    }
}
} // namespace

std::shared_ptr<GameModule> GameModule::Create() { return std::make_shared<GameModule>(); }

GameModule::GameModule() {
    G_Utility::BuffData();
    _guide = GameGuideModule::Create();
    _brawlerManager = std::make_shared<BrawlerManager>(*this);
    _growup = std::make_shared<BrawlerGrowUpModule>(*this, *_brawlerManager);
    _system = GameSystem::Create();
    _gameRes = GameResModule::Create();
    _equip = MapAllEquipGroups::Create();
    _exp = ::MapAllExp::Create();
    _flow = GameFlow::Create(*this);
    SetGroup(0, 0);
    G_Utility::SetScale(1);
}

GameModule::~GameModule() = default;

void GameModule::Start(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    _sceneState = data.sceneState;
    _gameType = data.gameType;
    DataManager::setBattleType(_gameType);
    SetGroup(data.group, data.maxGroup);
    _system->Start();
    const auto map = ::MapPrefab::Create();
    _map = map;
    _brawlerManager->SetTeam(data);
    G_Utility::AddPrefabToRoot(map);
    _guide->Start(data);
}

void GameModule::LoadInitLevelCache(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    logInfo("[GameModule] 进入游戏第一次加载 lv: {}, roomId: {}", data.levelId, data.roomId);
    EventManager::dispatchEvent(GameUdpActive{.battleKey = data.battleKey});
    _gameOverListener = EventManager::addEventListener<GC_PVE_GAME_OVER>(this, &GameModule::_OnReceiveGameOver);
    _roomId = data.roomId;
    _raidsId = data.raidsId;
    _LoadLevel(LevelInfo::of(data));
}

void GameModule::LoadLevelCache(const LevelInfo& data, const std::vector<InitPoint>& initPointArray, bool isSyn) {
    logInfo("[GameModule] LoadLevelCache() 进入下一关 levelId: {}, mapId: {}", data.levelId, data.mapId);
    _LoadLevel(data);
    _brawlerManager->SetInitPoint(initPointArray);
    if (!isSyn) return;
    for (const InitPoint& point : initPointArray) {
        if (point.id != UserInfo::getUserId()) continue;
        _exp->InitExp(point.exp);
        return EventManager::dispatchEvent(GameRefreshExp{});
    }
}

void GameModule::_LoadLevel(const LevelInfo& data) {
    _isBossRoom = data.isBossRoom;
    SetLevel(data.levelId);
    SetGroup(data.group, data.maxGroup);
    _gameRes->LoadAllMonsters(data.monsters);
    _mapData = MapTables::Layout(data.mapId);
    if (!_mapData) _mapData = MapTables::Layout(BareRoom);
    if (!_mapData) return;
    G_GAME_CONFIG::SetMapSize(_mapData->size);
    _gameRes->CheckMap(*_mapData);
}

void GameModule::LoadBrawlersToCache(const GC_ADD_PVE_ROLE& data) {
    SetGroup(data.group, data.maxGroup);
    _brawlerManager->LoadBrawlersToCache(data.playerInfos, std::nullopt);
    takeOwnProgress(*this, data.playerInfos);
}

void GameModule::LoadBrawlersToCache(const GC_SYN_PVE_PLAYER& data) {
    SetGroup(data.group, data.maxGroup);
    _brawlerManager->LoadBrawlersToCache(data.playerInfos, data.curState);
    takeOwnProgress(*this, data.playerInfos);
    std::vector<InitPoint> points;
    for (const auto& player : data.playerInfos) {
        const auto& info = player.playerCombatInfo;
        if (info.userId > 0) points.push_back({info.userId, info.x, info.y});
    }
    _brawlerManager->SetInitPoint(points);
}

void GameModule::UpdateMap() {
    if (!_map || !_mapData) return logError("[GameModule] level {} has no room to build", Level());
    const int count = G_Utility::MapLevelsCount(_raidsId);
    if (count < Level()) _map->SetRed();
    _map->UpdateMap(*_mapData);
    if (count != Level()) return;
    if (_raidsId == GameGuideModule::GuideIndex) {
        _map->OverDoor();
    } else {
        _map->Endless();
    }
}

void GameModule::OnEnterLevel() {
    using EventManager::addEventListener;
    logInfo("GameModule:OnEnterLevel()");
    _runing = true;
    _events.clear();
    _events += addEventListener<VIDEO_RESURGENCE>([this](const VIDEO_RESURGENCE& e) { _OnVideoResurgence(e.video); });
    _events += addEventListener<VIDEO_RESURGENCE_TOPON>(
        [this](const VIDEO_RESURGENCE_TOPON& e) { _OnVideoResurgenceTopOn(e.video); });

    _flow->Start();
    _growup->Start();
    _exp->Start();
    // Last, because it may find the room clear and set the others to work.
    _brawlerManager->Start();
    _sceneState = 0;
    _PlayRoomMusic();
    controller::post(controller::Enable{true});
    _guide->OnEnterLevel(Level());
}

void GameModule::_PlayRoomMusic() {
    std::string path = roomMusic(_raidsId, _isBossRoom);
    if (path == _bgm) return;
    _bgm = std::move(path);
    playMusic(_bgm, true);
}

void GameModule::OnExitLevel() {
    logInfo("[GameModule] 退出关卡");
    _runing = false;
    _brawlerManager->OnExitLevel();
    _growup->OnExitLevel();
    _events.clear();
    _guide->OnExitLevel();
}

void GameModule::OnUpdate(float dt) {
    _system->OnUpdate(dt);
    if (_advCount >= 0 && ++_advCount > RealUpdate) {
        _advCount = 0;
        SendCG_WATCH_ADV_REVIVE();
    }
    _exp->OnUpdate(dt);
    _equip->OnUpdate(dt);
    _brawlerManager->OnUpdate(dt);
}

void GameModule::OnUpdateRealState(int roomState) {
    logInfo("[GameModule] 玩家准备状态: roomState = {}", roomState);
    _sceneState = roomState;
    if (_runing) controller::post(controller::Enable{roomState <= LastPlayableState});
}

void GameModule::_OnVideoResurgence(const VideoOutcome& video) {
    if (video.isOver()) _SendAdvRevive();
}

void GameModule::_OnVideoResurgenceTopOn(const VideoOutcome& video) {
    if (video.isRewarded()) return _SendAdvRevive();
    SendFinishNow();
}

void GameModule::_SendAdvRevive() {
    logInfo("[GameModule] 广告看完，发送复活");
    SendCG_WATCH_ADV_REVIVE();
    _advCount = 0;
}

void GameModule::_OnReceiveGameOver(const GC_PVE_GAME_OVER& message) {
    logInfo("[GameModule]_OnReceiveGameOver 游戏结束");
    StopAdvRevive();
    // What the server said before may still arrive, and must not open another view in the result's place.
    _runing = false;
    _brawlerManager->Stop();
    _growup->Stop();
    _gameOverData = std::make_unique<GC_PVE_GAME_OVER>(message);
    _guide->GameOver(*_gameOverData);
    LevelViewModule::get().UpdateLevel(*_gameOverData);
    ViewRoute::current().GoTo("GameOverView");
    NetworkManager::closeBattleConnect();
}

void GameModule::SendFinishNow() {
    SendCG_FINISH_NOW();
    StopAdvRevive();
    _runing = false;
    _brawlerManager->OnExitLevel();
}

void GameModule::SendLeaveRoom() {
    logInfo("[GameModule] 请求离开房间: {}", _roomId);
    // If the link is down, this waits for it; otherwise the lobby would lead back into the match.
    NetworkManager::sendAsyncMessage(CG_LEAVE_ROOM{.roomId = _roomId});
    Director::replaceScene(LoadGameScene::create());
}

void GameModule::Exit() {
    if (std::exchange(_exited, true)) return;
    NetworkManager::closeBattleConnect();
    logInfo("[GameModule] 停用");
    _runing = false;
    StopAdvRevive();
    _brawlerManager->Stop();
    _growup->Stop();
    _exp->Stop();
    _equip->Stop();
    _events.clear();
    _gameOverListener.disconnect();
    _system->Destroy();
    _brawlerManager->ExitGame();
    _growup->ExitGame();

    if (_map) _map->Destory();
    _map.reset();
    _mapData = nullptr;
    stopMusic();
    _bgm.clear();
    G_Utility::CleanPrefabRoot();
    G_Utility::CleanBodyRoot();
    _gameRes->Exit();
    _gameOverData.reset();
}

void GameModule::SetGroup(int now, int max) {
    logInfo("[GameModule] 设置波数 {}/{}", now, max);
    nowGroup.set(now, true);
    maxGroup.set(max, true);
}

bool GameModule::IsCleanAndExit() const { return _brawlerManager->IsCleanAndExit(); }

CG_BATTLE_STATE GameModule::SyncData() const {
    return {.sceneState = _sceneState,
            .playerState = _brawlerManager->SynCounter(),
            .buffState = _growup->SynCounter(),
            .raidsLevel = Level(),
            .playerBuffs = _brawlerManager->SynBuffArray(),
            .equipSize = _equip->SynCount()};
}

int GameModule::clearedRooms() const { return _flow->isClean() ? Level() : Level() - 1; }

void GameModule::Flow(G_GameDefined::CleanTaskTypes type, int exp) { _flow->CleanTask(type, exp); }

void GameModule::PickUpAllEquips() { _equip->PickUp(); }

void GameModule::PickUpAllExp() { _exp->PickUp(); }

BrawlerPrefab* GameModule::GetBrawler(std::optional<int64_t> id) const { return _brawlerManager->Get(id); }

const std::map<int64_t, Weak<BrawlerPrefab>>& GameModule::GetAll() const { return _brawlerManager->GetAll(); }

std::optional<Vec2> GameModule::GetBrawlerDeadPoint(int64_t id) const { return _brawlerManager->GetDeadPoint(id); }

const BrawlerTeam& GameModule::GetTeam() const { return _brawlerManager->GetTeam(); }

BrawlerPrefab* GameModule::ControlledBrawler() const {
    const Entity* entity = ControllerMove::ControlledEntity();
    return entity ? entity->Prefab<BrawlerPrefab>() : nullptr;
}

void GameModule::CleanAllBullet() {
    for (auto& bullet : EntityManager::GetComponentArray<component::Bullet>()) {
        if (BasePrefab* prefab = bullet.Entity()->Prefab()) prefab->Destroy();
    }
}

void GameModule::ShockScreen() { shakeGround({4, 4}, 0.02f); }

void GameModule::LoadHeroSource(int heroId, int gunId) { _gameRes->LoadHeroSource(heroId, gunId); }

std::shared_ptr<BulletAnim> GameModule::GetFlyBullet(int id) { return _gameRes->Bullets().GetFlyBullet(id); }

std::shared_ptr<BulletAnim> GameModule::GetExposionBullet(int id) { return _gameRes->Bullets().GetExposionBullet(id); }

std::shared_ptr<Skeleton> GameModule::GetBrawlerSpine(int modelId) { return _gameRes->GetBrawler(modelId); }

void GameModule::PutBrawler(int modelId, std::shared_ptr<Skeleton> spine) {
    _gameRes->PutBrawler(modelId, std::move(spine));
}
