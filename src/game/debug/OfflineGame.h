// A dungeon without a server, for developers: the players and monsters of "debug/game/AddAllRole.json" in the room of
// "debug/game/StartGame.json". Nobody moves the monsters, and none of them dies.
#pragma once

namespace KestDebug {

// Starts it from the beginning, without sound. A fixture that can't be read is named in a toast, and nothing begins.
void OnClickShowGame();

} // namespace KestDebug
