#include "game/scenes/BattleRoyaleGameScene.h"

#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/scenes/LoadGameScene.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/GameConfig.h"
#include "game/battle/BattleGameModule.h"
#include "game/debug/BodyOutlines.h"
#include "game/ui/Announcements.h"
#include "game/ui/RouteTable.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"

void BattleRoyaleGameScene::OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    logInfo("收到开始游戏 BattleRoyaleGameScene:_OnReceiveBattle() mapId: {}, roomId: {}", data.mapId, data.roomId);
    NetworkManager::setUdpKey(data.battleKey);
    _battleData = data;
}

void BattleRoyaleGameScene::onEnterTransitionFinish() {
    logInfo("[BattleRoyaleGameScene] onEnter");
    scheduleUpdate([this](float dt) { _OnUpdate(dt); });
    _BuildRoots(*this, {Layer::Prefab, Layer::Roof, Layer::Air});
    if (G_GAME_CONFIG::DEBUG) G_Utility::AddPrefabToRoot(std::make_shared<BodyOutlines>(), BodyOutlines::Z);
    _BuildViews(gameRoutes());
    _game = BattleGameModule::Create();
    Globe::set<GameObject>(_game);
    _game->Start(_battleData);
    listen<BattleGameExit>(this, &BattleRoyaleGameScene::_OnGameExit);
    listen<BattleOutLine>(this, &BattleRoyaleGameScene::_OnOutLine);
    _runing = true;
}

void BattleRoyaleGameScene::_OnUpdate(float dt) {
    if (!_runing) return;
    _isUpdating = true;
    _game->OnUpdate(dt);
    if (_runing) _FinishFrame(dt);
    _isUpdating = false;
    if (!_runing) _ReleaseData();
}

void BattleRoyaleGameScene::_OnGameExit() {
    logInfo("[BattleRoyaleGameScene] 收到退出游戏");
    _ReleaseData();
    Director::replaceScene(LoadGameScene::create());
}

void BattleRoyaleGameScene::_OnOutLine() {
    Announcements::showSessionLost();
    _ReleaseData();
}

// The match's own systems ask for this, so inside a frame the tear-down waits for the frame's end. The object itself
// lives as long as the scene, because it may be the caller.
void BattleRoyaleGameScene::_ReleaseData() {
    _runing = false;
    if (_isUpdating || !_game || GameObject::Current() != _game.get()) return;
    _game->OnExit();
    Globe::clear<GameObject>();
    _Release();
}
