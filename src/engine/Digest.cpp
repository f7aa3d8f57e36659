#include "engine/Digest.h"

#include <openssl/evp.h>
#include <sodium.h>

#include <charconv>

namespace {

const unsigned char* bytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string digest(std::string_view bytes, const EVP_MD* algorithm) {
    unsigned char out[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), out, &length, algorithm, nullptr);
    return Digest::toHex({reinterpret_cast<const char*>(out), length});
}

} // namespace

std::string Digest::md5(std::string_view bytes) { return digest(bytes, EVP_md5()); }
std::string Digest::sha256(std::string_view bytes) { return digest(bytes, EVP_sha256()); }

bool Digest::verifySignature(std::string_view message, std::string_view signature, std::string_view publicKey) {
    const std::string rawSignature = fromHex(signature).value_or("");
    const std::string rawKey = fromHex(publicKey).value_or("");
    return rawSignature.size() == crypto_sign_BYTES && rawKey.size() == crypto_sign_PUBLICKEYBYTES &&
           sodium_init() >= 0 &&
           crypto_sign_verify_detached(bytesOf(rawSignature), bytesOf(message), message.size(), bytesOf(rawKey)) == 0;
}

std::string Digest::randomBytes(size_t count) {
    std::string bytes(count, '\0');
    randombytes_buf(bytes.data(), count);
    return bytes;
}

std::string Digest::toHex(std::string_view bytes) {
    constexpr std::string_view Digits = "0123456789abcdef";
    std::string text;
    for (const unsigned char byte : bytes) text += {Digits[byte >> 4], Digits[byte & 15]};
    return text;
}

std::optional<std::string> Digest::fromHex(std::string_view digits) {
    if (digits.size() % 2 != 0) return std::nullopt;
    std::string bytes;
    for (const char* pair = digits.data(); pair != digits.data() + digits.size(); pair += 2) {
        unsigned char byte = 0;
        if (std::from_chars(pair, pair + 2, byte, 16).ptr != pair + 2) return std::nullopt;
        bytes += static_cast<char>(byte);
    }
    return bytes;
}
