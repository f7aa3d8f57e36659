// A font of pictures, read from the text form of a ".fnt" file. All measures are pixels of its picture.
#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/Geometry.h"

class Texture;

struct BitmapFont {
    struct Character {
        std::shared_ptr<Texture> texture;
        Rect pixels;
        Vec2 offset; // from the pen to the right, and from the top of the line down
        float advance = 0;
    };

    // Cached by the bare name. Null, and logged once, if the font is missing or broken.
    static std::shared_ptr<const BitmapFont> get(std::string_view name);
    static void forget(std::string_view name);

    const Character* find(char32_t character) const;
    float advance(char32_t character, char32_t next) const;

    float size = 0;
    float lineHeight = 0;
    std::unordered_map<char32_t, Character> characters;
    std::map<std::pair<char32_t, char32_t>, float> kerning;
};
