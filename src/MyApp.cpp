#include "MyApp.h"

#include "Settings.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/scenes/LoadScene.h"
#include "app/utility/GameInfo.h"
#include "engine/AssetUpdater.h"
#include "engine/Files.h"
#include "engine/Platform.h"
#include "framework/GameState.h"

namespace {
void setSearchPaths() {
    Files::resetSearchPaths();
    AssetUpdater::dropUnusable(std::string(MyApp::PackagedManifest), std::string(MyApp::UpdateFolder));
    const std::string updates = Files::writableFolder() + std::string(MyApp::UpdateFolder);
    for (const char* folder : {"/res", "/res/ccb", "/res/ccb/fonts", "/res/plist"}) {
        Files::addSearchPath(updates + folder, true);
    }
}
} // namespace

void MyApp::start() {
    setSearchPaths();
    setAppVersion(Platform::isDesktop() ? "1.0.0" : "3.0.5");
    launch(std::make_unique<MyApp>());
}

void MyApp::_InitLocalPB() {
    const Settings& settings = Settings::current();
    GameState::init({.fileName = "localData", .cipherKey = settings.stateCipherKey, .hashKey = settings.stateHashKey});
}

// The loading scene brings the modules up as it enters.
void MyApp::run() {
    _InitLocalPB();
    enterScene(LoadScene::create());
}

void MyApp::onEnterBackground() {
    if (Platform::isAndroid()) GameInfo::SaveBackgroundTime();
    // A phone may end an application in the background without another frame.
    GameInfo::saveLocalData();
}

void MyApp::onFirstBackKey() { Toast::show("exitTips"); }

void MyApp::onExit() {
    // Otherwise the player's figure would stand in the village until the server notices the loss.
    if (NetworkManager::isConnecting()) SendCG_LEAVE_SCENE();
    GameInfo::SaveBackgroundTime();
    GameInfo::saveLocalData();
}
