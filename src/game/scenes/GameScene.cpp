#include "game/scenes/GameScene.h"

#include "engine/Log.h"
#include "engine/Pictures.h"
#include "game/debug/BodyOutlines.h"
#include "game/dungeon/GameModule.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"
#include "varogame/MVC.h"

GameScene::GameScene() : MatchScene("GameScene"), _root(addChild(Node::create())) {
    MVC::CreateQueue(G_GameDefined::MsgHead::Common);
    Pictures::loadSheet("plist/ui_public");
    _BuildRoots(*_root, {Layer::Prefab, Layer::Roof});
    G_Utility::AddPrefabToRoot(std::make_shared<BodyOutlines>(), BodyOutlines::Z);
    _game = GameModule::Create();
    Globe::set<GameObject>(_game);
    _BuildViews(developerRoutes());
    _route->GoTo("InitLoadView");
}

void GameScene::onEnterTransitionFinish() {
    scheduleUpdate([this](float dt) {
        _game->OnUpdate(dt);
        _FinishFrame(dt);
    });
}

// The game object stays in its slot, for the tools to look at.
void GameScene::onExit() {
    if (!_game) return;
    unscheduleUpdate();
    MVC::RemoveQueue(G_GameDefined::MsgHead::Common);
    const bool ownsRoots = G_GameDefined::slots().Scene == this;
    _Release();
    if (ownsRoots) {
        _game->Exit();
        G_Utility::SetBodyRoot(nullptr);
        G_Utility::SetPrefabActionRoot(nullptr);
    }
    _game.reset();
    Globe::clearIf(_route.get());
    logInfo("[GameScene] onExit");
}

void GameScene::Clean() {
    onExit();
    _root->removeAllChildren();
}
