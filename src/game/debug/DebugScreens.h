// The table of screens: every screen of the game has a name here, and is filled with the most it may have to show.
// `./play NAME` and the pilot's `open NAME` open them over the lobby, the gallery test looks at all of them.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace DebugScreens {

// Where a player comes to see a screen.
enum class Reach {
    Village,    // from the start, the village, a dungeon or a battle; in a full package at least
    OlderLobby, // from the older lobby and its matches, which nobody enters but by `./play classic`
    Developers, // nowhere
};

struct Row {
    std::string_view name;
    // Runs in the lobby. What the server would send is dispatched as an event.
    void (*open)();
    Reach reach = Reach::Village;
};

struct Group {
    std::string_view name;
    std::span<const Row> rows;
};

std::span<const Group> groups();

// If there is no such screen, these return false and log every name, by its reach.
bool has(std::string_view name);
// Closes the dialogs that are open first.
bool open(std::string_view name);

} // namespace DebugScreens
