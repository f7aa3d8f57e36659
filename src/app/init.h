// Starts the game's modules in order, and resets them. The loading scene does both at every entry.
#pragma once

namespace Init {
// Drops the state of every module, with its listeners and timers, and the pictures that nothing shows any more.
void cleanPreload();
// Starts the modules that have work to do at start-up; all others begin at their first use.
void loadModules();
} // namespace Init
