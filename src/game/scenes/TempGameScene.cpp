#include "game/scenes/TempGameScene.h"

#include "app/manager/NetworkManager.h"
#include "app/manager/data/TitleDataManager.h"
#include "engine/Log.h"
#include "game/dungeon/GameModule.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/ViewRoute.h"
#include "varogame/Globe.h"

namespace {
// The hub's guide may be waiting for the player to enter a dungeon.
void advanceHubGuide() {
    using Step = GuideLayerViewData::ViewStepID;
    auto& guide = GuideLayerViewData::getInstance();
    if (!guide.isNeedGuide()) return;
    if (guide.checkCanStep(Step::AdventureStep1) || guide.checkCanStep(Step::AdventureStep2)) guide.proceedNextStep();
}
} // namespace

void TempGameScene::OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    logInfo("收到开始游戏 TempGameScene:_OnReceiveBattle() mapId: {}, roomId: {}", data.mapId, data.roomId);
    NetworkManager::setUdpKey(data.battleKey);
    _gameData = data;
}

void TempGameScene::onEnterTransitionFinish() {
    logInfo("[TempGameScene] onEnter");
    scheduleUpdate([this](float dt) {
        _game->OnUpdate(dt);
        _FinishFrame(dt);
    });
    _BuildRoots(*this, {Layer::Roof, Layer::Air, Layer::Prefab});
    _game = GameModule::Create();
    Globe::set<GameObject>(_game);
    _BuildViews(gameRoutes());
    _game->Start(_gameData);
    _route->GoTo("GameLoadView", _gameData);
    advanceHubGuide();
    TitleDataManager::getInstance().setIsMainFromAdventure(true);
}

void TempGameScene::onExit() {
    _Release();
    if (!_game) return;
    _game->Exit();
    Globe::clearIf<GameObject>(_game.get());
    _game.reset();
}
