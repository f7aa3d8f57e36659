#include "game/battle/BattleGameModule.h"

#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/sdk/GVoiceManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/battle/BattleAudioEngine.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleChatModule.h"
#include "game/battle/BattleGameSystem.h"
#include "game/battle/BattleRelinkModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/battle/items/BattleMapPropsModule.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/system/BattleHeartBeatSystem.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/map/battle/BattleMapPrefab.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/Dialog.h"
#include "game/ui/dialog/Question.h"
#include "game/utility/SceneRoots.h"

using BattleGameDefined::SceneTypes::Fighting;
using BattleGameDefined::SceneTypes::Waiting;
using MapTables::BattleField;
using MapTables::WaitingArea;

namespace {
constexpr std::string_view WayOut = "wayOut"; // offered while the battle can't be reached
constexpr float LastLook = 3;
} // namespace

BattleGameModule::BattleGameModule()
    : _resource(BattleResModule::Create()),
      _brawlers(std::make_shared<BattleBrawlerManager>(*this)),
      _system(std::make_shared<BattleGameSystem>()),
      _items(BattleItemModule::Create()),
      _single(std::make_shared<BattleSingleM>()),
      _team(std::make_shared<BattleTeamModule>()),
      _relink(std::make_shared<BattleRelinkModule>(*this)),
      _mapProps(BattleMapPropsModule::Create()),
      _chat(BattleChatModule::Create()),
      _audio(std::make_shared<BattleAudioEngine>()) {
    G_Utility::SetScale(1);
}

BattleGameModule::~BattleGameModule() = default;

BattleBrawlerPrefab* BattleGameModule::OwnBrawler() {
    const BattleGameModule* game = Current();
    return game ? game->Brawlers().Get() : nullptr;
}

void BattleGameModule::Start(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    using EventManager::addEventListener;
    logInfo("[BattleGameModule] Start roomId: {}, sceneState: {}, leaderId: {}", data.roomId, _sceneState,
            data.leaderId);
    GVoiceManager::setRoomId(G_ClientConfig::values().Server + data.teamKey);
    _events += addEventListener<GC_PVP_GAME_OVER>(this, &BattleGameModule::_OnReceiveGameOver);
    _events += addEventListener<GC_START_COOL_DOWN>(this, &BattleGameModule::_OnReceiveCountdown);
    _events += addEventListener<GC_PVP_CHECK_GAME_OVER>(this, &BattleGameModule::_OnReceiveCheckGameOver);
    _ListenForOutages();
    _team->SetData(data);
    _gameType = data.gameType;
    _roomId = data.roomId;
    DataManager::setBattleType(_gameType);
    for (const int mapId : {WaitingArea, BattleField}) _LoadMapData(mapId);
    _resource->LoadBrawlers();
    _system->Start();
    SendCG_REAL_ADD_TO_BATTLE({.userId = UserInfo::getUserId(), .levelId = 0});
    SendCG_BATTLE_STATE(SyncData());
    EventManager::dispatchEvent(GameUdpActive{.battleKey = data.battleKey});
    ViewRoute::current().GoTo("BattleLoadView", data);
}

void BattleGameModule::_LoadMapData(int mapId) {
    const MapLayout* layout = MapTables::Layout(mapId);
    if (!layout) return;
    _resource->CheckMap(*layout);
    const auto prefab = BattleMapPrefab::Create();
    G_Utility::AddPrefabToRoot(prefab);
    _maps[mapId] = {layout, prefab};
}

void BattleGameModule::LoadMap() {
    if (const auto waiting = _maps.find(WaitingArea); _sceneState == Fighting && waiting != _maps.end()) {
        if (waiting->second.prefab) waiting->second.prefab->Destory();
        _maps.erase(waiting);
    }
    const auto& [layout, prefab] = _maps[_sceneState == Fighting ? BattleField : WaitingArea];
    if (!prefab) return;
    prefab->UpdateMap(*layout);
    G_GAME_CONFIG::SetMapSize(layout->size);
}

// The view comes before the items, which tell it what the player carries.
void BattleGameModule::OnEnter(const AirplaneStart* startData) {
    LoadMap();
    _single->OnEnter();
    _brawlers->OnEnter();
    _relink->OnEnter();
    _team->OnEnter();
    _mapProps->OnEnter();
    _chat->OnEnter(*this);
    if (_sceneState == Waiting) {
        ViewRoute::current().GoTo("BattleWaitingRoom");
        SetFlowState(BattleState::Down);
    } else {
        if (_IsAboard()) {
            // Without a route, the takeoff is still to come.
            if (startData) _TakeOff(*startData);
        } else if (!HasFlowState(BattleState::Jump)) {
            // A player who still hangs on the parachute hasn't landed.
            SetFlowState(BattleState::Down);
        }
        ViewRoute::current().GoTo("BattleGameStartView");
    }
    _items->OnEnter();
    SendCG_BATTLE_STATE(SyncData()); // not all that came while loading was kept
    _brawlers->CheckOwnDeath();
}

// Nobody is known before the server's first list.
bool BattleGameModule::_IsAboard() const {
    const auto* own = _brawlers->GetData();
    return !own || own->isAboard;
}

void BattleGameModule::_TakeOff(const AirplaneStart& data) {
    ClearFlowState(BattleState::Down);
    SetFlowState(BattleState::Fly);
    _single->OnAirplaneStart(data);
}

void BattleGameModule::OnStartBattle(const AirplaneStart& data) {
    if (_sceneState == Fighting) {
        if (_IsAboard() && !HasFlowState(BattleState::Fly)) _TakeOff(data);
        return;
    }
    logInfo("[BattleGameModule] 战斗开始");
    SetSceneState(Fighting);
    LoadMap();
    _TakeOff(data);
    _brawlers->CleanAllPrefab();
    ViewRoute::current().GoTo("BattleGameStartView");
}

void BattleGameModule::OnUpdate(float dt) {
    _system->OnUpdate(dt);
    _relink->OnUpdate();
    _chat->OnUpdate(dt);
    _items->Props().OnUpdate(dt);
    _CountLastLook(dt);
}

void BattleGameModule::OnExit() {
    UserInfo::setIsNewPlayer(false);
    _events.clear();
    _system->Destroy();
    _single->OnExit();
    _items->OnExit();
    _brawlers->OnExit();
    _relink->OnExit();
    _mapProps->OnExit();
    _chat->OnExit();
    G_Utility::CleanPrefabRoot();
    G_Utility::CleanBodyRoot();
    G_Utility::CleanAirRoot();
    G_Utility::CleanRoofRoot();
    _resource->Exit();
    _audio->UncacheAll();
    _gameOverData.reset();
    NetworkManager::closeBattleConnect();
}

void BattleGameModule::SetFlowState(BattleState state, bool send) {
    if (!_flow.insert(state).second) return;
    logInfo("[BattleGameModule] SetFlowState {}", G_GameDefined::BattleStateToString(state).value_or(""));
    if (send) EventManager::dispatchEvent(BattleStateChange{.state = state, .enable = true});
}

CG_BATTLE_STATE BattleGameModule::SyncData() const {
    return {.sceneState = _sceneState,
            .playerState = _brawlers->SynState(),
            .itemState = _items->SynItemState(),
            .gasState = _single->GasState(),
            .equipState = _items->SynEquipState(),
            .equipLvState = _items->SynEquipLvState(),
            .buffState = _brawlers->SynBuffState()};
}

// Less than a second isn't worth counting.
void BattleGameModule::_OnReceiveCountdown(const GC_START_COOL_DOWN& message) {
    const int seconds = message.time / 1000;
    if (seconds <= 0) return;
    _countdown = static_cast<int64_t>(Clock::now()) + seconds;
    EventManager::dispatchEvent(BattleWaitCountdown{.time = _countdown});
}

// --- The end.

// A player who hasn't won goes on watching: alone, until the player leaves the spectator's view or nobody fights any
// more; in a pair, while the partner stands.
void BattleGameModule::_OnReceiveGameOver(const GC_PVP_GAME_OVER& message) {
    using namespace G_GameDefined::GameTypes;
    if (!message.ErrMessage.empty()) return _TellRoomEnded();
    const bool isPair = _gameType == M_Sports;
    if (message.rank != 1 && !isPair && _gameType != S_Sports) return;
    const bool isLater = _gameOverData && _gameOverData->orderId != message.orderId;
    _gameOverData = std::make_unique<GC_PVP_GAME_OVER>(message);
    if (message.rank == 1 || (isPair && (isLater || !_HasLivingPartner()))) return GoToOverView();
    if (!isPair && message.alive == 1 && _lastLook <= 0) _lastLook = LastLook;
}

void BattleGameModule::_CountLastLook(float dt) {
    if (_isResultShown || _lastLook <= 0) return;
    _lastLook -= dt;
    if (_lastLook <= 0) GoToOverView();
}

void BattleGameModule::_OnReceiveCheckGameOver(const GC_PVP_CHECK_GAME_OVER& message) {
    if (!message.ErrMessage.empty()) return _TellRoomEnded();
    _gameOverData = std::make_unique<GC_PVP_GAME_OVER>(GC_PVP_GAME_OVER{.raidsId = message.raidsId,
                                                                        .rank = message.rank,
                                                                        .gameId = message.gameId,
                                                                        .alive = message.alive,
                                                                        .total = message.total,
                                                                        .overType = message.overType,
                                                                        .pickUpItemNumber = message.pickUpItemNumber,
                                                                        .players = message.players,
                                                                        .orderId = message.orderId});
    GoToOverView();
}

bool BattleGameModule::_HasLivingPartner() const {
    bool isAlive = false;
    _team->EachPartners([&](int64_t userId, const auto&) {
        const BattleBrawlerPrefab* brawler = _brawlers->Get(userId);
        const auto* stateC = brawler ? brawler->GetComponent<component::StateSender>() : nullptr;
        isAlive = stateC && !stateC->HasState(AllStateIndex::Dead) && !stateC->HasState(AllStateIndex::Dying);
        return !isAlive;
    });
    return isAlive;
}

void BattleGameModule::_TellRoomEnded() {
    const auto dialog = Dialog::Create("提示", "房间已结束,请退出房间.");
    dialog->AddAgreeButton("确认", [this](Dialog&) { SendLeaveRoom(); });
    Popup::Enqueue(dialog);
}

void BattleGameModule::GoToOverView() {
    if (std::exchange(_isResultShown, true)) return;
    Popup::PopByName(WayOut);
    ViewRoute::current().GoTo("BattleGameOverView");
    NetworkManager::closeBattleConnect();
    _Links().CloseUdp();
    _relink->OnExit();
}

void BattleGameModule::_ListenForOutages() {
    using EventManager::addEventListener;
    _events += addEventListener<GC_CHECK_BATTLE_RESULT>([this](const GC_CHECK_BATTLE_RESULT& message) {
        if (message.result == 0) _OnMatchGone();
    });
    _events += addEventListener<GC_HAS_NO_MATCHING>(this, &BattleGameModule::_OnMatchGone);
    _events += addEventListener<BattleUnreachable>([this] {
        if (Popup::GetDialogByName(WayOut)) return;
        askPlayer({.text = "BattleUnreachable", .onYes = [this] { SendLeaveRoom(); }, .name = WayOut});
    });
    _events += addEventListener<BattleUdpLineState>([](const BattleUdpLineState& event) {
        if (!event.isOffLine) Popup::PopByName(WayOut);
    });
}

void BattleGameModule::_OnMatchGone() {
    _Links().CloseUdp();
    _gameOverData ? GoToOverView() : _TellRoomEnded();
}

BattleHeartBeatSystem& BattleGameModule::_Links() const {
    return static_cast<BattleHeartBeatSystem&>(*_system->Get("BattleHeartBeatSystem"));
}

void BattleGameModule::SendLeaveRoom() {
    logInfo("[BattleGameModule] 请求离开房间: {}", _roomId);
    SendFinishNow();
    EventManager::dispatchEvent(BattleGameExit{});
}

// If the link is down, the message waits for it; otherwise the lobby would lead back into the match.
void BattleGameModule::SendFinishNow() { NetworkManager::sendAsyncMessage(CG_LEAVE_ROOM{.roomId = _roomId}); }

// --- Its parts.

BattlePropsModule& BattleGameModule::Props() const { return _items->Props(); }

BattleMapPrefab* BattleGameModule::GetRuningMap() const {
    for (const auto& [id, map] : _maps) {
        if (map.prefab && map.prefab->IsRuning()) return map.prefab.get();
    }
    return nullptr;
}

bool BattleGameModule::HasBrawler(int64_t userId) const { return _brawlers->Get(userId) != nullptr; }

std::shared_ptr<BulletAnim> BattleGameModule::GetFlyBullet(int id) { return _resource->Bullets().GetFlyBullet(id); }

std::shared_ptr<BulletAnim> BattleGameModule::GetExposionBullet(int id) {
    return _resource->Bullets().GetExposionBullet(id);
}

std::shared_ptr<Skeleton> BattleGameModule::GetBrawlerSpine(int modelId) { return _resource->GetBrawler(modelId); }

void BattleGameModule::PutBrawler(int modelId, std::shared_ptr<Skeleton> spine) {
    _resource->PutBrawler(modelId, std::move(spine));
}

SoundHandle BattleGameModule::PlayAudio(std::string_view path, bool loop) {
    return _audio->PlayAudioEffect(path, loop);
}

void BattleGameModule::StopAudio(SoundHandle handle) { _audio->StopAudio(handle); }

void BattleGameModule::StopAllAudio() { _audio->StopAllAudio(); }

SoundHandle BattleGameModule::PlayNearlyAudio(std::string_view path, Vec2 point, float range) {
    return _audio->PlayNearlyAudio(path, point, range);
}

void BattleGameModule::PreloadAudio(std::string_view path) { _audio->PreloadAudioEffect(path); }
