// A color with components 0 to 255.
#pragma once

#include <cstdint>

struct Color {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;

    // From 0xrrggbb.
    static constexpr Color hex(uint32_t rgb) {
        return {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb)};
    }

    constexpr Color withAlpha(uint8_t alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(Color other) const {
        return {static_cast<uint8_t>(r * other.r / 255), static_cast<uint8_t>(g * other.g / 255),
                static_cast<uint8_t>(b * other.b / 255), static_cast<uint8_t>(a * other.a / 255)};
    }
};

namespace Colors {
inline constexpr Color White{255, 255, 255}, Black{0, 0, 0}, Gray{166, 166, 166}, Clear{0, 0, 0, 0};
inline constexpr Color Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Yellow{255, 255, 0};
} // namespace Colors
