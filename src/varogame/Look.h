// One look for every screen: the colors that the art is drawn with (tools/art/studio/palette.py), and the lettering.
//
//     panel.addChild(label("DungeonLocked", Style::Note), at);
//     panel.addChild(label(price, Style::Body.in(Palette::Gold), 120), at);
//
// Where a size or a color is given, it is `label(text, {26})` or `label(text, {26, Palette::Red})`.
#pragma once

#include "varogame/UILanguageLabel.h"

namespace Palette {
inline constexpr Color Ink = Color::hex(0x2a1f3d);      // outlines
inline constexpr Color Midnight = Color::hex(0x0e122c); // behind pages and sheets
inline constexpr Color Slate = Color::hex(0x596485);
inline constexpr Color Steel = Color::hex(0x93a1bd);  // what can't be used yet
inline constexpr Color Silver = Color::hex(0xd5deed); // less important texts
inline constexpr Color Gold = Color::hex(0xffc933);   // what counts most, and currency
inline constexpr Color Lime = Color::hex(0xa5e04a);   // done, present, better
inline constexpr Color Red = Color::hex(0xf2504b);    // wrong, missing, worse
inline constexpr Color Coral = Color::hex(0xffa395);  // what is wrong, in words on wood or slate
inline constexpr Color Sky = Color::hex(0x5cc8ff);
inline constexpr Color Cream = Color::hex(0xfff3d9);
// The shade over the scene behind a dialog or page that needs the player's attention; 0 is clear, 1 is black.
constexpr Color shade(float darkness = 0.4f) {
    return Colors::Black.withAlpha(static_cast<uint8_t>(255 * darkness + 0.5f));
}
} // namespace Palette

struct TextStyle {
    float size = Label::DefaultSize;
    Color color;
    float outline = 2;
    Color rim = Palette::Ink;

    // The same style in another color. Dark letters stand on pale backgrounds and need no rim.
    constexpr TextStyle in(Color other) const {
        const bool isDark = 3 * other.r + 6 * other.g + other.b < 1100;
        return {size, other, isDark ? 0 : outline, rim};
    }
};

namespace Style {
inline constexpr TextStyle Banner{42, Colors::White, 3}; // for a result, at most one on a screen
inline constexpr TextStyle Title{36, Colors::White};
inline constexpr TextStyle Heading{30, Colors::White};
inline constexpr TextStyle Body{24, Colors::White};
inline constexpr TextStyle Note{20, Palette::Silver, 1};
} // namespace Style

// The bitmap font for numbers on busy backgrounds.
inline constexpr const char* NumberFont = "fonts/white_blackoutline.fnt";

// One line; with a width it shrinks, now and later, to stay within it.
std::shared_ptr<UILanguageLabel> label(const LocalText& text, const TextStyle& style, float width = 0);
// Wraps at the room's width. If the room has a height and the lines exceed it, the text shrinks.
std::shared_ptr<UILanguageLabel> paragraph(const LocalText& text, const TextStyle& style, Size room,
                                           Align align = Align::Left);
