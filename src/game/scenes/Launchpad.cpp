#include "game/scenes/Launchpad.h"

#include "MyApp.h"
#include "app/scenes/LoadScene.h"
#include "app/sdk/DeviceIds.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Platform.h"

Launchpad Launchpad::Create() {
    Launchpad launchpad;
    launchpad.Init();
    return launchpad;
}

// With any other keys than the application's, the first save would wipe the player's settings.
void Launchpad::Init() {
    Files::resetSearchPaths();
    MyApp::_InitLocalPB();
}

void Launchpad::Run() {
    server_name() = "developer";
    setAppVersion(Platform::isDesktop() ? "1.0.0" : "2.0.4");
    Director::replaceScene(LoadScene::create());
}
