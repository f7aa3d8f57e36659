// The server's buffs in the first generation's match. It hands them to the players, and to the row of icons if the
// camera follows the player who has the buff. Messages that come too late are dropped.
#pragma once

#include <string_view>

namespace classic::BuffManager {

// Forgets the messages of the last match. The first call also starts to listen.
void resetData();
// The frame of a buff's icon; empty for one that has none. Ids are numbers, or for the server's buffs "type_effect".
std::string getBuffIconPath(std::string_view iconId);

} // namespace classic::BuffManager
