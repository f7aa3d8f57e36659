// A label whose letters are pictures of a ".fnt" font. When that font is missing, or lacks one of the characters,
// the text is shown in the outline font.
#pragma once

#include "engine/text/Label.h"

struct BitmapFont;

class BitmapLabel : public Label {
public:
    struct Params {
        std::string text;
        std::string font; // "white", "fonts/white.fnt" or "res/ccb/fonts/white.fnt"; empty is the outline font
        float size = 0;   // 0 is the font's own
        Color color;
        Align align = Align::Left;
        float maxWidth = 0; // wraps the text, unless it is 0
    };

    static std::shared_ptr<BitmapLabel> create(const Params& params);

    explicit BitmapLabel(const Params& params);

    void setString(std::string_view text) override;
    // `size` 0 is the font's own.
    void setFont(std::string_view font, float size = 0);

protected:
    float advanceOf(char32_t character, char32_t next, float size) const override;
    float lineHeightOf(float size) const override;
    void draw(const DrawState& state) override;

private:
    std::shared_ptr<const BitmapFont> _font;
    bool _covered = false; // the font has every character of the text
};
