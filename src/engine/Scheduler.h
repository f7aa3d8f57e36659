// Timers that belong to no node, and the way from other threads onto the game thread.
#pragma once

#include <functional>

#include "engine/Signal.h"

namespace Scheduler {
// A timer ends with its connection. One that is started in a frame fires in the next at the earliest.
Connection once(float delay, std::function<void()> callback);
// At most once a frame, however long the frame was.
Connection every(float interval, std::function<void()> callback);
Connection everyFrame(std::function<void(float dt)> callback);

// Runs `job` on the game thread at the start of the next frame. May be called from any thread.
void post(std::function<void()> job);

// Runs one frame's jobs and timers; the director calls it.
void update(float dt);
// Forgets the posted jobs that haven't run; for the end of the application.
void dropPosted();
size_t timerCount();
} // namespace Scheduler
