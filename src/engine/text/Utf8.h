// Counting and cutting UTF-8 texts by character. A byte that belongs to no valid sequence counts as one character.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Utf8 {

constexpr char32_t Replacement = 0xFFFD;

// The character at `offset`, which moves past it. Invalid bytes give `Replacement`.
char32_t next(std::string_view text, size_t& offset);
std::u32string decode(std::string_view text);
std::string encode(char32_t character);
std::string encode(std::u32string_view characters);
bool isValid(std::string_view text);

size_t length(std::string_view text);
// `count` characters from character `first` (from 0); fewer when the text ends before.
std::string substr(std::string_view text, size_t first, size_t count = std::string::npos);
std::vector<std::string> characters(std::string_view text);

// Chinese, Japanese and Korean characters, their punctuation, and emoji: twice as wide as a letter.
bool isWide(char32_t character);
// Width units: 2 for each wide character, 1 for any other.
size_t width(std::string_view text);

} // namespace Utf8
