#include "game/scenes/MatchScene.h"

#include "app/layer/Toast.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "engine/ColorRect.h"
#include "game/GameDefined.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/SceneRoots.h"
#include "varogame/MVC.h"

MatchScene::MatchScene(std::string_view name) {
    setName(name);
    MVC::CreateQueue(G_GameDefined::MsgHead::Controller);
    Toast::keepMiddleFree(*this);
}

void MatchScene::_BuildRoots(Node& parent, std::initializer_list<Layer> layers) {
    G_Utility::SetGameScene(this);
    parent.addChild(ColorRect::create(Backdrop));
    G_Utility::SetBodyRoot(parent.addChild(Node::create()).get());
    const auto actionRoot = parent.addChild(Node::create());
    G_Utility::SetPrefabActionRoot(actionRoot.get());
    for (const Layer layer : layers) {
        Node* root = actionRoot->addChild(Node::create()).get();
        if (layer == Layer::Roof) G_Utility::SetRoofRoot(root);
        if (layer == Layer::Air) G_Utility::SetAirRoot(root);
        if (layer != Layer::Prefab) continue;
        root->setScale(G_GAME_CONFIG::SCALE);
        G_Utility::SetPrefabRoot(root);
    }
}

void MatchScene::_BuildViews(const RouteTable& routes) {
    _route = ViewRoute::Create();
    _route->Run(*this, routes);
    addChild(Popup::Create());
}

void MatchScene::_FinishFrame(float dt) {
    GameManager::addTime(dt);
    NetworkManager::updateMessage();
}

void MatchScene::_Release() {
    if (_route) _route->Exit();
    MVC::RemoveQueue(G_GameDefined::MsgHead::Controller);
    // The lobby is created before this scene leaves, and may already have taken the slot.
    if (G_GameDefined::slots().Scene == this) G_Utility::SetGameScene(nullptr);
}
