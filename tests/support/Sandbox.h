// A world of its own for one test or road: the engine offscreen, a hand-turned clock that always starts at the same
// moment, and an empty writable folder. All of it ends with the object, and so must every thread that the game started.
#pragma once

#include <string>

class Sandbox {
public:
    // 2026-01-15 12:00 UTC, a Thursday.
    static constexpr double StartTime = 1768478400;

    // `Real`: the computer's clock, and a window as `corvan` opens it, for which SDL must have a driver.
    enum class World { Turned, Real };

    explicit Sandbox(World world = World::Turned);
    Sandbox(const Sandbox&) = delete;
    Sandbox& operator=(const Sandbox&) = delete;
    ~Sandbox();

    // As if the process ended and began again: only the writable folder and the clock go on.
    void reopen();
    // Ends with '/'.
    const std::string& folder() const { return _folder; }

private:
    void open();

    World _world;
    std::string _folder;
    size_t _threadsBefore = 0;
};
