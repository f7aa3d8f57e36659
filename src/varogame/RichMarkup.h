// Reads the markup of `RichLabel` into runs of one style each.
#pragma once

#include "engine/text/Label.h"

struct RichStyle {
    float size = Label::DefaultSize;
    Color color;
    Outline outline;
    Shadow shadow;
};

struct RichRun {
    std::string text;
    RichStyle style;
};

// A value that can't be read keeps the outer one; sections left open end with the text.
std::vector<RichRun> parseRichMarkup(std::string_view markup, const RichStyle& base);
