#include "varogame/RichMarkup.h"

#include <charconv>

namespace {
constexpr float LargestValue = 200;
constexpr std::string_view Closing = "</div>";

std::vector<std::string_view> split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        const size_t end = std::min(text.find_first_of(separators), text.size());
        if (end > 0) pieces.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return pieces;
}

std::optional<Color> readColor(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    uint32_t value = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return {};
    return Color::hex(value).withAlpha(text.size() == 9 ? value >> 24 : 255);
}

// The numbers and the color of "0,-2,1,#000000".
struct Values {
    explicit Values(std::string_view text) {
        for (const std::string_view piece : split(text, ",\"'")) {
            float number = 0;
            if (piece.starts_with('#')) {
                color = readColor(piece);
            } else if (std::from_chars(piece.data(), piece.data() + piece.size(), number).ec == std::errc{} &&
                       std::abs(number) <= LargestValue) {
                numbers.push_back(number);
            }
        }
    }

    std::vector<float> numbers;
    std::optional<Color> color;
};

RichStyle withAttributes(RichStyle style, std::string_view attributes) {
    for (const std::string_view attribute : split(attributes, " \t\n")) {
        const std::string_view name = attribute.substr(0, attribute.find('='));
        const auto [numbers, color] = Values(attribute.substr(std::min(name.size() + 1, attribute.size())));
        if (name == "fontcolor") {
            style.color = color.value_or(style.color);
        } else if (name == "fontsize" && !numbers.empty() && numbers[0] > 0) {
            style.size = numbers[0];
        } else if (name == "outline") {
            style.outline = {color.value_or(Colors::Black), numbers.empty() ? 1 : numbers[0]};
        } else if (name == "shadow" && numbers.size() >= 2) {
            style.shadow = {color.value_or(Colors::Black), {numbers[0], numbers[1]}};
        }
    }
    return style;
}

// The length of the opening tag that `text` begins with, or 0.
size_t openingLength(std::string_view text) {
    if (!text.starts_with("<div>") && !text.starts_with("<div ")) return 0;
    const size_t end = text.find_first_of("<>", 1);
    return end != text.npos && text[end] == '>' ? end + 1 : 0;
}
} // namespace

std::vector<RichRun> parseRichMarkup(std::string_view markup, const RichStyle& base) {
    std::vector<RichStyle> open{base};
    std::vector<RichRun> runs{{{}, base}};
    while (!markup.empty()) {
        size_t length = 1;
        if (const size_t opening = openingLength(markup)) {
            length = opening;
            open.push_back(withAttributes(open.back(), markup.substr(4, opening - 5)));
            runs.push_back({{}, open.back()});
        } else if (markup.starts_with(Closing)) {
            length = Closing.size();
            if (open.size() > 1) open.pop_back();
            runs.push_back({{}, open.back()});
        } else if (markup.starts_with("&lt;") || markup.starts_with("&amp;")) {
            length = markup.find(';') + 1;
            runs.back().text += markup[1] == 'l' ? '<' : '&';
        } else {
            runs.back().text += markup.front();
        }
        markup.remove_prefix(length);
    }
    std::erase_if(runs, [](const RichRun& run) { return run.text.empty(); });
    return runs;
}
