#include "engine/text/Utf8.h"

namespace {
bool isScalar(char32_t character) { return character <= 0x10FFFF && (character < 0xD800 || character > 0xDFFF); }

size_t skip(std::string_view text, size_t offset, size_t count) {
    for (; count > 0 && offset < text.size(); --count) Utf8::next(text, offset);
    return offset;
}
} // namespace

char32_t Utf8::next(std::string_view text, size_t& offset) {
    const auto lead = static_cast<unsigned char>(text[offset++]);
    if (lead < 0x80) return lead;
    const size_t following = lead >= 0xF8 ? 0 : lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
    if (following == 0 || offset + following > text.size()) return Replacement;

    char32_t character = lead & (0x3F >> following);
    for (size_t i = 0; i < following; ++i) {
        const auto byte = static_cast<unsigned char>(text[offset + i]);
        if ((byte & 0xC0) != 0x80) return Replacement;
        character = character << 6 | (byte & 0x3F);
    }
    constexpr char32_t Smallest[] = {0, 0x80, 0x800, 0x10000};
    if (character < Smallest[following] || !isScalar(character)) return Replacement;
    offset += following;
    return character;
}

std::u32string Utf8::decode(std::string_view text) {
    std::u32string result;
    result.reserve(text.size());
    for (size_t offset = 0; offset < text.size();) result += next(text, offset);
    return result;
}

std::string Utf8::encode(char32_t character) {
    if (!isScalar(character)) character = Replacement;
    if (character < 0x80) return std::string(1, static_cast<char>(character));
    const int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    std::string result(1, static_cast<char>(0xFF80 >> following | character >> 6 * following));
    for (int i = following - 1; i >= 0; --i) result += static_cast<char>(0x80 | (character >> 6 * i & 0x3F));
    return result;
}

std::string Utf8::encode(std::u32string_view characters) {
    std::string result;
    for (const char32_t character : characters) result += encode(character);
    return result;
}

bool Utf8::isValid(std::string_view text) {
    for (size_t offset = 0; offset < text.size();) {
        const size_t start = offset;
        if (next(text, offset) == Replacement && offset == start + 1) return false;
    }
    return true;
}

size_t Utf8::length(std::string_view text) {
    size_t count = 0;
    for (size_t offset = 0; offset < text.size(); ++count) next(text, offset);
    return count;
}

std::string Utf8::substr(std::string_view text, size_t first, size_t count) {
    const size_t begin = skip(text, 0, first);
    return std::string(text.substr(begin, skip(text, begin, count) - begin));
}

std::vector<std::string> Utf8::characters(std::string_view text) {
    std::vector<std::string> result;
    for (size_t offset = 0; offset < text.size();) {
        const size_t start = offset;
        next(text, offset);
        result.emplace_back(text.substr(start, offset - start));
    }
    return result;
}

bool Utf8::isWide(char32_t c) {
    return (c >= 0x1100 && c <= 0x115F) || (c >= 0x2E80 && c <= 0xD7A3) || (c >= 0xF900 && c <= 0xFAFF) ||
           (c >= 0xFE30 && c <= 0xFE6F) || (c >= 0xFF00 && c <= 0xFF60) || (c >= 0x1F000 && c <= 0x3FFFF);
}

size_t Utf8::width(std::string_view text) {
    size_t units = 0;
    for (size_t offset = 0; offset < text.size();) units += isWide(next(text, offset)) ? 2 : 1;
    return units;
}
