// The server's buffs in the first generation's match: it hands them to the players, and to the strip of icons when they
// are on whom the screen follows. What comes too late is dropped.
#pragma once

#include <string_view>

namespace classic::BuffManager {

// Forgets what came in the last match. From the first call on it listens.
void resetData();
// The frame of a buff's icon; empty for one that has none. Ids are numbers, or for the server's buffs "type_effect".
std::string getBuffIconPath(std::string_view iconId);

} // namespace classic::BuffManager
