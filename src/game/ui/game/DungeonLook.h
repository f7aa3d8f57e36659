// The ornaments that the views of a dungeon run share. The result of a battle wears some of them, too.
#pragma once

#include "app/i18n/i18n.h"
#include "varogame/UILanguageLabel.h"

class Sprite;

namespace DungeonLook {
// Beams that turn slowly.
std::shared_ptr<Sprite> rays(Color color);
// `kind` is "won", "lost", "offer" or "down".
std::shared_ptr<Sprite> ribbon(std::string_view kind, const LocalText& title);
// Hides the controls and dims the room. Returns the node for the view's content, whose origin is the screen's center.
std::shared_ptr<Node> openSheet(Node& root);
// Grows out of nothing to its present scale.
void popIn(Node& node, float delay = 0);

ShortTextInfo dungeonTexts(int raidsId);
// "Room 3/10", or "Endless: room 12" beyond the dungeon's last.
LocalText roomText(int raidsId, int level);
// "Rooms 2/10", or "11 rooms".
LocalText clearedText(int raidsId, int rooms);
} // namespace DungeonLook
