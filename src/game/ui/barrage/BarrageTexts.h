// The texts of the announcements among the bullet comments.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class BarragePieces;

namespace BarrageTexts {

// The markup for that kind of comment; nothing for a kind that is no announcement.
std::optional<std::string> Announcement(std::string_view type, BarragePieces& pieces);
// Empty if no dungeon has this id.
std::string DungeonName(int64_t raidsId);

} // namespace BarrageTexts
