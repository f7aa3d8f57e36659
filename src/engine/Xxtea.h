// The XXTEA block cipher, for the state file. The key is cut or filled with zeros to 16 bytes; the plain text is
// filled with zeros to whole words and followed by its length.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Xxtea {

std::string encrypt(std::string_view plain, std::string_view key);
// Nothing when the cipher text is damaged or was made with another key.
std::optional<std::string> decrypt(std::string_view cipher, std::string_view key);

} // namespace Xxtea
