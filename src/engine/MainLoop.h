// One round of the main loop, for a program that runs the loop itself: the pilot, on the real clock.
#pragma once

namespace Director {
// Waits until the next frame is due, handles the system's events, runs the steps and draws.
void turn();
} // namespace Director
