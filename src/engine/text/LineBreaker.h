// Decides where the lines of a text end, for every kind of label.
#pragma once

#include <span>
#include <string_view>
#include <vector>

struct TextLine {
    size_t begin = 0;
    size_t end = 0; // without the line feed, or the blanks at which the line was wrapped
    float width = 0;
    bool splitsWord = false; // it ends inside a word that was too long for a line
};

// Ends a line at every line feed and, with a `maxWidth` above 0, before it grows wider: between words and around
// wide characters, or after any character when `anywhere`. `advances` holds the width of each character.
std::vector<TextLine> breakLines(std::u32string_view text, std::span<const float> advances, float maxWidth,
                                 bool anywhere = false);
