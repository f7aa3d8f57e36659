// The client's entry point. `--settings FILE` replaces settings of the build, as ./play does to reach the local server.
#include "MyApp.h"
#include "Settings.h"
#include "config.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "game/debug/DebugScreens.h"
#include "game/scenes/Launchpad.h"

int main(int argc, char** argv) {
    const bool hasSettings = argc == 3 && std::string_view(argv[1]) == "--settings";
    if (argc > 1 && !hasSettings) {
        logError("[main] usage: {} [--settings FILE]", argv[0]);
        return 2;
    }
    if (hasSettings && !Settings::current().load(argv[2])) return 2;
    if (const std::string& screen = Settings::current().screen; !screen.empty() && !DebugScreens::has(screen)) return 2;
    if (const std::string reason = Files::obstacle(); !reason.empty()) {
        Platform::showFailure(reason);
        return 1;
    }
    if (!Director::open({.title = "Corvan",
                         .pixels = {CONFIG_SCREEN_WIDTH, CONFIG_SCREEN_HEIGHT},
                         .designHeight = CONFIG_SCREEN_HEIGHT})) {
        Director::close();
        Platform::showFailure("No window can be opened, or nothing can be drawn in it.");
        return 1;
    }
    Audio::openDevice();
    if (Settings::current().screen == "tools") {
        Launchpad::Create().Run();
    } else {
        MyApp::start();
    }
    Director::run();
    // A closed window counts as leaving, too.
    if (AppBase* app = AppBase::current()) app->exit();
    Director::close();
    return 0;
}
