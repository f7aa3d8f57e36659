#include "tests/support/Sandbox.h"

#include <cstdlib>
#include <filesystem>

#include "config.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"

#ifdef __SANITIZE_ADDRESS__
// The graphics driver stays loaded: what its globals hold would otherwise pass for leaks, and for nobody's.
extern "C" int dlclose(void*) { return 0; }
#endif

Sandbox::Sandbox() : _folder(std::filesystem::temp_directory_path() / "corvan-XXXXXX") {
    if (!mkdtemp(_folder.data())) {
        logError("[Sandbox] can't make {}", _folder);
        std::abort();
    }
    _folder += '/';
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Modules::resetAll(); // what a test without a sandbox left
    Clock::setManual(StartTime);
    open();
}

Sandbox::~Sandbox() {
    Director::close();
    Files::remove(_folder);
}

void Sandbox::reopen() {
    Director::close();
    open();
}

void Sandbox::open() {
    DEBUG = 0;
    Files::resetSearchPaths();
    Files::setWritableFolder(_folder);
    Director::open({.offscreen = true});
}
