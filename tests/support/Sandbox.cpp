#include "tests/support/Sandbox.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "config.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {
size_t threadCount() { return Files::list("/proc/self/task").size(); }

// The system still lists a thread for a moment after it has been joined.
bool waitForThreads(size_t most) {
    for (int tries = 5000; threadCount() > most; --tries) {
        if (tries == 0) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
} // namespace

Sandbox::Sandbox(World world) : _world(world), _folder(std::filesystem::temp_directory_path() / "corvan-XXXXXX") {
    if (!mkdtemp(_folder.data())) {
        logError("[Sandbox] can't make {}", _folder);
        std::abort();
    }
    _folder += '/';
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Modules::resetAll(); // what a test without a sandbox left
    _threadsBefore = threadCount();
    if (_world == World::Turned) Clock::setManual(StartTime);
    open();
}

Sandbox::~Sandbox() {
    Director::close();
    if (!waitForThreads(_threadsBefore)) {
        logError("[Sandbox] a thread outlives the game");
        std::abort();
    }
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
    if (_world == World::Turned) {
        Director::open({.offscreen = true});
        return;
    }
    // The environment may name another driver, to watch the game.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (!Director::open({.title = "Corvan"})) std::abort();
    Audio::openDevice();
}
