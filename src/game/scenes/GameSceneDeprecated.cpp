#include "game/scenes/GameSceneDeprecated.h"

#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/TitleDataManager.h"
#include "config.h"
#include "engine/ColorRect.h"
#include "engine/Log.h"
#include "game/GameDefined.h"
#include "game/esc/system/GameSystemDeprecated.h"
#include "game/prefab/map/MainMapPrefab.h"
#include "game/scenes/MatchScene.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/LobbySlots.h"
#include "game/utility/SceneRoots.h"
#include "varogame/MVC.h"

namespace {
constexpr const char* Queues[] = {G_GameDefined::MsgHead::Controller, G_GameDefined::MsgHead::ContactMenu};
} // namespace

std::shared_ptr<GameSceneDeprecated> GameSceneDeprecated::Create() { return std::make_shared<GameSceneDeprecated>(); }

GameSceneDeprecated::GameSceneDeprecated() : _route(ViewRoute::Create()) {
    setName("GameSceneDeprecated");
    G_Utility::SetGameScene(this);
    for (const char* queue : Queues) MVC::CreateQueue(queue);
    _AddRoots();
    G_Utility::AddPrefabToRoot(MainMapPrefab::Create());
    _game = GameSystemDeprecated::Create();

    _route->Run(*this, DEBUG ? developerRoutes() : gameRoutes());
    addChild(Popup::Create());
    _route->GoTo(DEBUG ? "MainView" : "MainViewDeprecated");
}

GameSceneDeprecated::~GameSceneDeprecated() = default;

void GameSceneDeprecated::_AddRoots() {
    addChild(ColorRect::create(MatchScene::Backdrop));
    G_Utility::SetScale(G_GAME_CONFIG::SCALE);
    G_Utility::SetBodyRoot(addChild(Node::create()).get());
    const auto prefabRoot = addChild(Node::create(), {.scale = G_GAME_CONFIG::SCALE});
    G_Utility::SetPrefabRoot(prefabRoot.get());
    G_Utility::SetRoofRoot(prefabRoot->addChild(Node::create()).get());
}

void GameSceneDeprecated::onEnterTransitionFinish() {
    scheduleUpdate([this](float dt) { _OnUpdate(dt); });
    _game->Start();
    Announcements::showWaiting();
}

void GameSceneDeprecated::onExit() {
    _game->Destroy();
    logInfo("[GameSceneDeprecated] onExit");
    _route->Exit();
    G_Utility::CleanInMapButton();
    TitleDataManager::getInstance().setIsMainFromAdventure(false);
    for (const char* queue : Queues) MVC::RemoveQueue(queue);
    // The scene of a match is created before this one leaves, and may already have taken the slot.
    if (G_GameDefined::slots().Scene.get() == this) G_Utility::SetGameScene(nullptr);
}

void GameSceneDeprecated::_OnUpdate(float dt) {
    _game->OnUpdate(dt);
    GameManager::addTime(dt);
    NetworkManager::updateMessage();
}
