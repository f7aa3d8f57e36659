// The game's outline font, for the labels: measures in points that don't depend on the window, and glyphs rasterized
// into a shared atlas. A character that the first typeface lacks comes from the next that has it.
#pragma once

#include <memory>

#include "engine/Geometry.h"

class Texture;

struct Glyph {
    std::shared_ptr<Texture> texture; // null for a blank
    Rect pixels;                      // in the texture
    Vec2 bearing;                     // pixels from the pen on the baseline to the lower-left corner
};

namespace Font {
// In font sizes: the height of a line, and how far its baseline lies below its top.
inline constexpr float LineHeight = 1.2f;
inline constexpr float Ascent = 0.96f;

// The character's width in font sizes, with the kerning towards `next`.
float advance(char32_t character, char32_t next);
// The glyph in white, `pixelSize` to the em, and made thicker by `rim` pixels all round.
Glyph glyph(char32_t character, float pixelSize, float rim = 0);
} // namespace Font
