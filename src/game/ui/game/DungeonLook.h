// The colours, lettering and ornaments that the views of a dungeon run share.
#pragma once

#include "app/i18n/i18n.h"
#include "varogame/UILanguageLabel.h"

class Sprite;

namespace DungeonLook {
inline constexpr Color Ink = Color::hex(0x2a1f3d);
inline constexpr Color Dark = Color::hex(0x120f22);
inline constexpr Color Gold = Color::hex(0xffc933);
inline constexpr Color Pale = Color::hex(0xd5deed);
inline constexpr Color Alarm = Color::hex(0xff6b62);

// Outlined, so that it reads on any floor.
std::shared_ptr<UILanguageLabel> label(const LocalText& text, float size, Color color = Colors::White);
// Beams that turn slowly.
std::shared_ptr<Sprite> rays(Color color);
// `kind` is "won", "lost", "offer" or "down".
std::shared_ptr<Sprite> ribbon(std::string_view kind, const LocalText& title);
// Takes the controls away and dims the room behind a view. Answers the node for the view's content, whose origin is the
// screen's centre.
std::shared_ptr<Node> openSheet(Node& root);
// Grows out of nothing to its present scale.
void popIn(Node& node, float delay = 0);

ShortTextInfo dungeonTexts(int raidsId);
// "Room 3/10", or "Endless 2" beyond the dungeon's last.
LocalText roomText(int raidsId, int level);
} // namespace DungeonLook
