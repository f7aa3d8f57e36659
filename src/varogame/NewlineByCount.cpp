#include "varogame/NewlineByCount.h"

#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"

std::string newlineByCount(std::string_view text, int units) {
    const std::u32string characters = Utf8::decode(text);
    std::vector<float> widths;
    for (const char32_t character : characters) widths.push_back(Utf8::isWide(character) ? 2.f : 1.f);

    std::string result;
    for (const TextLine& line : breakLines(characters, widths, static_cast<float>(units))) {
        result += Utf8::encode(std::u32string_view(characters).substr(line.begin, line.end - line.begin));
        result += '\n';
    }
    result.pop_back();
    return result;
}
