#include "app/scenes/MainScene.h"

#include "app/i18n/i18n.h"
#include "app/layer/main/MainLayer.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/SceneResources.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/Sound.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "game/GameDefined.h"
#include "game/ui/Popup.h"
#include "game/ui/RouteTable.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace classic {
namespace {
// Above the pages.
constexpr int ViewsZ = 10;
constexpr int PopupsZ = 500;
} // namespace

std::shared_ptr<MainScene> MainScene::Create() {
    auto scene = std::make_shared<MainScene>();
    // What is built next looks for the scene there.
    Globe::lend(scene);
    scene->_Build();
    return scene;
}

void MainScene::Open() {
    SendCG_LEAVE_SCENE();
    Director::replaceScene(Create());
}

MainScene::MainScene() : BaseScene(GAME_STATE_MAIN), _route(ViewRoute::Create()) { setName("MainScene"); }

void MainScene::_Build() {
    G_Utility::SetGameScene(this);
    addChild(ColorRect::create(Palette::Midnight));
    G_ViewManager::SetMainView(*addChild(Node::create()));
    _route->Run(*addChild(Node::create(), ViewsZ), classicRoutes());
    addChild(Popup::Create(), PopupsZ);
    G_ViewManager::PushRoot(std::make_shared<MainLayer>());
}

void MainScene::onEnterTransitionFinish() {
    BaseScene::onEnterTransitionFinish();
    playMusic("music_" + i18n::getLangageFolder() + "/music_background_main.wav", true);
}

// Another lobby may stand already.
void MainScene::onExit() {
    BaseScene::onExit();
    _route->Exit();
    DataManager::releaseMainSceneResources();
    if (G_GameDefined::slots().Scene.get() == this) G_Utility::SetGameScene(nullptr);
    if (Globe::get<MainScene>() != this) return;
    Globe::clear<MainScene>();
    stopMusic();
}

void MainScene::update(float dt) {
    BaseScene::update(dt);
    NetworkManager::sendHeartBeat();
}

void MainScene::pushLayer(std::shared_ptr<StackView> layer) { G_ViewManager::Push(std::move(layer)); }
void MainScene::popLayer() { G_ViewManager::Pop(); }
void MainScene::replaceLayer(std::shared_ptr<StackView> layer) { G_ViewManager::Replace(std::move(layer)); }
void MainScene::popToRootLayer() { G_ViewManager::PopToRoot(); }
StackView* MainScene::topLayer() const { return G_ViewManager::Top(); }
StackView* MainScene::getLayer(std::string_view name) const { return G_ViewManager::Find(name); }

} // namespace classic
