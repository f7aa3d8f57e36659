#include "game/tables/Numbers.h"

#include <fmt/core.h>

#include <charconv>
#include <cmath>

namespace G_Utility {

double ParseFloat(double value) {
    const std::string text = fmt::format("{:.2f}", value);
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

int64_t ParseInt(double value) { return static_cast<int64_t>(value); }

bool IsInt(double value) { return ParseFloat(value) == std::trunc(value); }

int NewState(int state, int value, int part) {
    const int kept = part == 2 ? 0xF0F : part == 3 ? 0xFF0 : 0x0FF;
    return (state & kept) | value;
}

std::string percentValue(int type, double value) {
    static constexpr int Shares[] = {2, 3, 4, 6, 7, 8, 17, 18, 19, 20, 25, 26, 27, 28, 29, 30, 32, 117, 127, 128};
    const bool isShare = std::binary_search(std::begin(Shares), std::end(Shares), type);
    return isShare ? fmt::format("{:.14g}%", value / 100) : fmt::format("{:.14g}", value);
}

} // namespace G_Utility
