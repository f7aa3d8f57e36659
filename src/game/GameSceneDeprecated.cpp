#include "game/GameSceneDeprecated.h"

#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "engine/Log.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"

std::shared_ptr<GameSceneDeprecated> GameSceneDeprecated::Create() { return std::make_shared<GameSceneDeprecated>(); }

GameSceneDeprecated::GameSceneDeprecated() : _route(ViewRoute::Create()) {
    setName("GameSceneDeprecated");
    _route->Run(*this);
    addChild(Popup::Create());
    _route->GoTo("MainViewDeprecated");
}

void GameSceneDeprecated::onEnterTransitionFinish() {
    scheduleUpdate([this](float dt) { _OnUpdate(dt); });
}

void GameSceneDeprecated::onExit() {
    logInfo("[GameSceneDeprecated] onExit");
    _route->Exit();
}

void GameSceneDeprecated::_OnUpdate(float dt) {
    GameManager::addTime(dt);
    NetworkManager::updateMessage();
}
