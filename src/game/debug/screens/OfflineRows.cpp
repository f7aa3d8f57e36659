// The launcher editor, and what developers see without a server.
#include "app/layer/LoadingSign.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/Toast.h"
#include "app/layer/debug/DebugLayer.h"
#include "app/layer/editor/EditorModel.h"
#include "app/layer/editor/EditorScene.h"
#include "app/scenes/MainScene.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "game/GameDefined.h"
#include "game/debug/OfflineGame.h"
#include "game/debug/OfflineScreens.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/ViewRoute.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {
void openLaunchers() {
    DebugScreens::open("tools");
    G_GameDefined::slots().Scene->after(0, [] { ViewRoute::current().GoTo("GameDebugView"); });
}

// With everything that a launcher can have.
void openEditor() {
    using namespace EditorForms;
    const auto components = [](const std::vector<Choice>& kinds) {
        Json list = Json::array();
        for (const Choice& kind : kinds) list.push(blankComponent(static_cast<G_COMPONENT_TYPES>(kind.enumType)));
        return list;
    };
    Json elements = Json::array();
    for (const Choice& kind : EditorForms::elements())
        elements.push(blankElement(static_cast<G_ELEMENT_TYPES>(kind.enumType)));
    const Json shot = Json::object({{"type", static_cast<int>(G_ELEMENT_TYPES::Bullet)},
                                    {"range", 99'999},
                                    {"elementArray", elements},
                                    {"componentArray", components(bulletComponents())}});
    const Json launcher =
        Json::object({{"id", 99'999}, {"componentArray", components(launchComponents())}, {"data", shot}});
    Director::runningScene()->addChild(std::make_shared<EditorScene>(launcher));
}

void openShotPictures() {
    Scene& scene = *Director::runningScene();
    scene.addChild(EditorModel::getImageComponentUI(), Director::center());
    scene.addChild(EditorModel::getImagesListView([](int) {}), Director::center());
}

// On an empty scene.
template <auto Show>
void openOffline() {
    const auto scene = Scene::create();
    Director::replaceScene(scene);
    scene->after(0, [scene = scene.get()] { Show(*scene); });
}

// Skips the login, which nobody would answer.
void startOffline(Scene&) {
    constexpr float LoadingTime = 1.5f;
    KestDebug::DebugRequire();
    KestDebug::InitDebugData();
    G_GameDefined::slots().Scene->after(LoadingTime, [] {
        LoadingSign::close();
        ViewRoute::current().GoTo("MainView");
    });
}

void writeMapWalls() {
    KestDebug::PackMap();
    Toast::show(ReadyText(Files::writableFolder()));
}

void showLobbyPlayers() {
    KestDebug::SendAddSelf();
    KestDebug::SendAddOther();
    KestDebug::SendOtherMove({500, 400});
}

void showLobbyBoxes() {
    DebugScreens::open("lobby_boxes");
    KestDebug::DebugBoxInfo(*Director::runningScene());
}

void openDebugMenu() {
    classic::MainScene::Open();
    Globe::get<classic::MainScene>()->after(0.1f, [] {
        Director::runningScene()->addChild(std::make_shared<DebugLayer>(), SceneOrder::DebugOverlay)->Open();
    });
}

constexpr Row OfflineRowTable[] = {
    {"debug_menu", openDebugMenu, Developers},
    {"launchers", openLaunchers, Developers},
    {"launcher_editor", openEditor, Developers},
    {"launcher_pictures", openShotPictures, Developers},
    {"offline_game", &KestDebug::OnClickShowGame, Developers},
    {"offline_start", openOffline<startOffline>, Developers},
    {"offline_players", openOffline<KestDebug::ShowPlayerList>, Developers},
    {"offline_range_closed", openOffline<KestDebug::ShowShooting>, Developers},
    {"offline_spectate", openOffline<KestDebug::ShowSpectateRooms>, Developers},
    {"offline_result", openOffline<KestDebug::ShowGameResult>, Developers},
    {"offline_shop", openOffline<KestDebug::ShowShop>, Developers},
    {"offline_register", openOffline<KestDebug::ShowLogin>, Developers},
    {"offline_weapons", &KestDebug::ShowWeaponLayer, Developers},
    {"offline_heroes", &KestDebug::showSkinLayer, Developers},
    {"offline_lobby_players", showLobbyPlayers, Developers},
    {"offline_lobby_boxes", showLobbyBoxes, Developers},
    {"map_walls", writeMapWalls, Developers},
};
} // namespace

std::span<const Row> offlineRows() { return OfflineRowTable; }

} // namespace DebugScreens
