// Digests, signatures and the text forms of bytes. Digests come as lowercase hexadecimal digits.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Digest {

// Only for formats and servers that require it: MD5 doesn't protect against forgery.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

// Whether `signature` is the Ed25519 signature of `message` by the owner of `publicKey`; both are hexadecimal.
bool verifySignature(std::string_view message, std::string_view signature, std::string_view publicKey);

// From the system's secure source.
std::string randomBytes(size_t count);

std::string toHex(std::string_view bytes);
std::optional<std::string> fromHex(std::string_view digits);

} // namespace Digest
