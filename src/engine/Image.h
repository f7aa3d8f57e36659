// Pixels in main memory: RGBA, rows from the top, alpha not multiplied in before `multiplyAlpha`. Usable on any thread.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"

struct Image {
    int width = 0;
    int height = 0;
    std::vector<Color> pixels;
    bool isMultiplied = false; // by `multiplyAlpha`

    static Image filled(int width, int height, Color color);
    static constexpr int LongestSide = 8192;
    // Decodes a PNG or JPEG file, which may come from anywhere. Returns nothing if the file is broken, or if its header
    // gives a side longer than `longestSide`.
    static std::optional<Image> decode(std::string_view bytes, int longestSide = LongestSide);
    // The whole picture, scaled down if a side is longer than `longestSide`.
    Image shrunk(int longestSide) const;
    bool savePng(const std::string& path) const;
    // Multiplies the alpha into the colors, once, as the graphics device wants them.
    void multiplyAlpha();

    Color& at(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
    Color at(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
};
