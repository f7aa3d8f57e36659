#include "engine/Xxtea.h"

#include <algorithm>
#include <cstdint>
#include <vector>

namespace {

using Words = std::vector<uint32_t>;

constexpr uint32_t Delta = 0x9E3779B9;
constexpr size_t KeyWords = 4;

// Little-endian.
Words toWords(std::string_view bytes, size_t count) {
    Words words(count);
    for (size_t i = 0; i < std::min(bytes.size(), count * 4); ++i) {
        words[i / 4] |= uint32_t{static_cast<unsigned char>(bytes[i])} << (i % 4 * 8);
    }
    return words;
}

std::string toBytes(const Words& words, size_t count) {
    std::string bytes(count, '\0');
    for (size_t i = 0; i < count; ++i) bytes[i] = static_cast<char>(words[i / 4] >> (i % 4 * 8));
    return bytes;
}

// The cipher needs two words at least, and the length takes one.
size_t wordsForText(size_t length) { return std::max<size_t>(1, (length + 3) / 4); }

uint32_t rounds(const Words& words) { return static_cast<uint32_t>(6 + 52 / words.size()); }

uint32_t mix(const Words& words, size_t at, uint32_t sum, const Words& key) {
    const uint32_t before = words[(at + words.size() - 1) % words.size()];
    const uint32_t after = words[(at + 1) % words.size()];
    return ((before >> 5 ^ after << 2) + (after >> 3 ^ before << 4)) ^
           ((sum ^ after) + (key[(at ^ sum >> 2) & 3] ^ before));
}

} // namespace

std::string Xxtea::encrypt(std::string_view plain, std::string_view key) {
    const Words keyWords = toWords(key, KeyWords);
    Words words = toWords(plain, wordsForText(plain.size()));
    words.push_back(static_cast<uint32_t>(plain.size()));
    for (uint32_t round = 1; round <= rounds(words); ++round) {
        for (size_t at = 0; at < words.size(); ++at) words[at] += mix(words, at, round * Delta, keyWords);
    }
    return toBytes(words, words.size() * 4);
}

std::optional<std::string> Xxtea::decrypt(std::string_view cipher, std::string_view key) {
    if (cipher.size() < 8 || cipher.size() % 4 != 0) return std::nullopt;
    const Words keyWords = toWords(key, KeyWords);
    Words words = toWords(cipher, cipher.size() / 4);
    for (uint32_t round = rounds(words); round > 0; --round) {
        for (size_t at = words.size(); at-- > 0;) words[at] -= mix(words, at, round * Delta, keyWords);
    }
    if (wordsForText(words.back()) != words.size() - 1) return std::nullopt;
    return toBytes(words, words.back());
}
