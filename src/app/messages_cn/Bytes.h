// Whole numbers as the wire has them: big-endian, two's complement.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Bytes {

// Appends the lowest `width` bytes of `value`.
inline void append(std::string& out, uint64_t value, int width) {
    char bytes[8];
    for (int i = 0; i < width; ++i) bytes[i] = static_cast<char>(value >> 8 * (width - 1 - i));
    out.append(bytes, width);
}

// All of `bytes`, at most eight, as one number.
inline uint64_t toUnsigned(std::string_view bytes) {
    uint64_t value = 0;
    for (const char byte : bytes) value = value << 8 | static_cast<uint8_t>(byte);
    return value;
}

inline int64_t toSigned(std::string_view bytes) {
    if (bytes.empty()) return 0;
    const auto spare = 64 - 8 * bytes.size();
    return static_cast<int64_t>(toUnsigned(bytes) << spare) >> spare;
}

} // namespace Bytes
