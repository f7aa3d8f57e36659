// The table of screens: every screen of the game has a name here, and is filled with the most it may have to show.
// `./play NAME` and the pilot's `open NAME` open them over the lobby, the gallery test looks at all of them.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace DebugScreens {

struct Row {
    std::string_view name;
    // Runs in the lobby. What the server would send is dispatched as an event.
    void (*open)();
};

struct Group {
    std::string_view name;
    std::span<const Row> rows;
};

std::span<const Group> groups();

// These are false, with every name in the log, when there is no such screen.
bool has(std::string_view name);
// Closes the dialogs that are open first.
bool open(std::string_view name);

} // namespace DebugScreens
