#include "engine/text/LineBreaker.h"

#include <numeric>

#include "engine/text/Utf8.h"

namespace {
constexpr std::u32string_view NeverFirst = U" ，。、！？：；）】》」』…,.!?:;)]%";
constexpr std::u32string_view NeverLast = U"（【《「『([";
constexpr float RoundingSlack = 0.01f;

bool mayBreakBetween(char32_t before, char32_t after) {
    if (before == U' ') return after != U' ';
    if (NeverFirst.find(after) != NeverFirst.npos || NeverLast.find(before) != NeverLast.npos) return false;
    return Utf8::isWide(before) || Utf8::isWide(after) || (before == U'-' && after > U'9');
}
} // namespace

std::vector<TextLine> breakLines(std::u32string_view text, std::span<const float> advances, float maxWidth,
                                 bool anywhere) {
    std::vector<TextLine> lines;
    size_t begin = 0;
    size_t lastChance = 0;
    float width = 0;
    const auto widthOf = [&](size_t end) {
        return std::accumulate(advances.begin() + begin, advances.begin() + end, 0.f);
    };

    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == U'\n') {
            lines.push_back({begin, i, width});
            begin = i + 1;
            width = 0;
            continue;
        }
        if (i > begin && (anywhere || mayBreakBetween(text[i - 1], text[i]))) lastChance = i;
        while (maxWidth > 0 && i > begin && text[i] != U' ' && width + advances[i] > maxWidth + RoundingSlack) {
            const bool splitsWord = lastChance <= begin;
            const size_t nextBegin = splitsWord ? i : lastChance;
            size_t end = nextBegin;
            while (end > begin && text[end - 1] == U' ') --end;
            lines.push_back({begin, end, widthOf(end), splitsWord});
            begin = nextBegin;
            width = widthOf(i);
        }
        width += advances[i];
    }
    lines.push_back({begin, text.size(), width});

    // Blanks before a line feed or the end count as text, but only as far as there is room.
    for (TextLine& line : lines) {
        while (maxWidth > 0 && line.width > maxWidth && line.end > line.begin && text[line.end - 1] == U' ') {
            line.width -= advances[--line.end];
        }
    }
    return lines;
}
