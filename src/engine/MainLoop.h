// One round of the main loop, for who turns the running game himself: the pilot, on the real clock.
#pragma once

namespace Director {
// Waits for the next frame's time, hears the system's events, catches up and draws.
void turn();
} // namespace Director
