#include "game/battle/BattleGameModule.h"

#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/DataManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/GVoiceManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/battle/BattleAudioEngine.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameSystem.h"
#include "game/battle/BattleRelinkModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/BattleHeartBeatSystem.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/Dialog.h"
#include "game/utility/SceneRoots.h"

BattleGameModule::BattleGameModule()
    : _resource(BattleResModule::Create()),
      _brawlers(std::make_shared<BattleBrawlerManager>(*this)),
      _system(std::make_shared<BattleGameSystem>()),
      _items(BattleItemModule::Create()),
      _team(std::make_shared<BattleTeamModule>()),
      _audio(std::make_shared<BattleAudioEngine>()) {
    G_Utility::SetScale(1);
}

BattleGameModule::~BattleGameModule() = default;

void BattleGameModule::Start(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    using EventManager::addEventListener;
    logInfo("[BattleGameModule] Start roomId: {}, sceneState: {}, leaderId: {}", data.roomId, _sceneState,
            data.leaderId);
    GVoiceManager::setRoomId(G_ClientConfig::values().Server + data.teamKey);
    _events += addEventListener<GC_PVP_GAME_OVER>(this, &BattleGameModule::_OnReceiveGameOver);
    _events += addEventListener<GC_START_COOL_DOWN>(this, &BattleGameModule::_OnReceiveCountdown);
    _events += addEventListener<GC_PVP_CHECK_GAME_OVER>(this, &BattleGameModule::_OnReceiveCheckGameOver);
    _team->SetData(data);
    _gameType = data.gameType;
    _roomId = data.roomId;
    DataManager::setBattleType(_gameType);
    _system->Start();
    SendCG_REAL_ADD_TO_BATTLE({.userId = UserInfo::getUserId(), .levelId = 0});
    SendCG_BATTLE_STATE(SyncData());
    EventManager::dispatchEvent(GameUdpActive{.battleKey = data.battleKey});
    ViewRoute::current().GoTo("BattleLoadView", data);
}

void BattleGameModule::OnUpdate(float dt) { _system->OnUpdate(dt); }

void BattleGameModule::OnExit() {
    UserInfo::setIsNewPlayer(false);
    _events.clear();
    _system->Destroy();
    G_Utility::CleanPrefabRoot();
    G_Utility::CleanBodyRoot();
    G_Utility::CleanAirRoot();
    G_Utility::CleanRoofRoot();
    _audio->UncacheAll();
    _gameOverData.reset();
    NetworkManager::closeBattleConnect();
}

void BattleGameModule::SetFlowState(BattleState state, bool send) {
    if (!_flow.insert(state).second) return;
    logInfo("[BattleGameModule] SetFlowState {}", G_GameDefined::BattleStateToString(state).value_or(""));
    if (send) EventManager::dispatchEvent(BattleStateChange{.state = state, .enable = true});
}

CG_BATTLE_STATE BattleGameModule::SyncData() const { return {.sceneState = _sceneState}; }

// Less than a second isn't worth counting.
void BattleGameModule::_OnReceiveCountdown(const GC_START_COOL_DOWN& message) {
    const int seconds = message.time / 1000;
    if (seconds <= 0) return;
    _countdown = static_cast<int64_t>(Clock::now()) + seconds;
    EventManager::dispatchEvent(BattleWaitCountdown{.time = _countdown});
}

void BattleGameModule::_OnReceiveGameOver(const GC_PVP_GAME_OVER& message) {
    _gameOverData = std::make_unique<GC_PVP_GAME_OVER>(message);
}

void BattleGameModule::_OnReceiveCheckGameOver(const GC_PVP_CHECK_GAME_OVER&) { GoToOverView(); }

void BattleGameModule::GoToOverView() {
    ViewRoute::current().GoTo("BattleGameOverView");
    NetworkManager::closeBattleConnect();
    static_cast<BattleHeartBeatSystem*>(_system->Get("BattleHeartBeatSystem"))->CloseUdp();
}

void BattleGameModule::SendLeaveRoom() {
    logInfo("[BattleGameModule] 请求离开房间: {}", _roomId);
    SendFinishNow();
    EventManager::dispatchEvent(BattleGameExit{});
}

void BattleGameModule::SendFinishNow() { SendCG_LEAVE_ROOM({.roomId = _roomId}); }

bool BattleGameModule::HasBrawler(int64_t userId) const { return EntityManager::GetBrawlerEntity(userId) != nullptr; }

std::shared_ptr<BulletAnim> BattleGameModule::GetFlyBullet(int) { return nullptr; }

std::shared_ptr<BulletAnim> BattleGameModule::GetExposionBullet(int) { return nullptr; }

std::shared_ptr<Skeleton> BattleGameModule::GetBrawlerSpine(int) { return nullptr; }

void BattleGameModule::PutBrawler(int, std::shared_ptr<Skeleton>) {}

BattlePropsModule& BattleGameModule::Props() const { return _items->Props(); }

SoundHandle BattleGameModule::PlayAudio(std::string_view path, bool loop) {
    return _audio->PlayAudioEffect(path, loop);
}

void BattleGameModule::StopAudio(SoundHandle handle) { _audio->StopAudio(handle); }

void BattleGameModule::StopAllAudio() { _audio->StopAllAudio(); }

SoundHandle BattleGameModule::PlayNearlyAudio(std::string_view path, Vec2 point, float range) {
    return _audio->PlayNearlyAudio(path, point, range);
}

void BattleGameModule::PreloadAudio(std::string_view path) { _audio->PreloadAudioEffect(path); }

void BattleGameModule::ChangeView(Entity& target, bool isLerp) {
    std::optional<Vec2> start;
    if (const auto* followC = EntityManager::GetComponent<component::FollowTarget>()) {
        Entity& before = *followC->Entity();
        if (const auto* pointC = before.Get<component::Point>()) start = pointC->Get();
        EntityManager::RemoveComponent<component::FollowTarget>(before);
    }
    auto& followC = EntityManager::AddComponent<component::FollowTarget>(target);
    if (isLerp) followC.start = start;
    EventManager::dispatchEvent(BattleUpdateFollow{.followC = &followC, .entity = &target});
}

void BattleGameModule::LookView(Entity* target) {
    if (!target) return logInfo("LookView() fail! (targetEntity == nil)");
    SendCG_WATCH_BATTLE_PLAYER(
        {.playerId = UserInfo::getUserId(), .userId = target->Get<component::Brawler>()->userId, .iswatch = 1});
    for (auto& viewC : EntityManager::GetComponentArray<component::InView>()) {
        EntityManager::RemoveComponent<component::InView>(*viewC.Entity());
    }
    EntityManager::AddComponent<component::InView>(*target);
    ChangeView(*target);
}
