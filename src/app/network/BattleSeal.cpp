#include "app/network/BattleSeal.h"

#include <sodium.h>

#include "app/messages_cn/Bytes.h"
#include "app/network/Framing.h"

namespace {

// The version, the key id, and the nonce: sender, receiver and counter.
constexpr size_t NonceOffset = 9;
constexpr size_t LabelBytes = NonceOffset + crypto_aead_xchacha20poly1305_ietf_NPUBBYTES;
constexpr uint64_t WindowSize = 64;
static_assert(BattleSeal::OverheadBytes == LabelBytes + crypto_aead_xchacha20poly1305_ietf_ABYTES);

const unsigned char* bytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::array<unsigned char, 32> derive(std::string_view purpose, std::string_view battleKey) {
    // It fails only when the system has no source of randomness.
    if (sodium_init() < 0) std::abort();
    const std::string input = std::string(purpose) + ':' + std::string(battleKey);
    std::array<unsigned char, 32> key;
    crypto_generichash(key.data(), key.size(), bytesOf(input), input.size(), nullptr, 0);
    return key;
}

} // namespace

uint64_t BattleSeal::keyIdOf(std::string_view battleKey) {
    const auto digest = derive("id", battleKey);
    return Bytes::toUnsigned({reinterpret_cast<const char*>(digest.data()), 8});
}

std::optional<BattleSeal::Label> BattleSeal::labelOf(std::string_view datagram) {
    if (datagram.size() < OverheadBytes || datagram[0] != Framing::Version) return std::nullopt;
    const auto number = [&](size_t offset) { return Bytes::toUnsigned(datagram.substr(offset, 8)); };
    return Label{.keyId = number(1), .sender = number(9), .receiver = number(17), .counter = number(25)};
}

BattleSeal::BattleSeal(std::string_view battleKey, Link::End end)
    : _end(end),
      _sendKey(derive(end == Link::End::Client ? "client" : "server", battleKey)),
      _receiveKey(derive(end == Link::End::Client ? "server" : "client", battleKey)),
      _keyId(keyIdOf(battleKey)) {
    while (_ownId == 0) randombytes_buf(&_ownId, sizeof _ownId);
}

std::string BattleSeal::seal(std::string_view plain) {
    std::string datagram;
    Bytes::append(datagram, Framing::Version, 1);
    for (const uint64_t number : {_keyId, _ownId, _peerId, ++_sent}) Bytes::append(datagram, number, 8);
    datagram.resize(plain.size() + OverheadBytes);
    auto* const bytes = reinterpret_cast<unsigned char*>(datagram.data());
    crypto_aead_xchacha20poly1305_ietf_encrypt(bytes + LabelBytes, nullptr, bytesOf(plain), plain.size(), bytes,
                                               LabelBytes, nullptr, bytes + NonceOffset, _sendKey.data());
    return datagram;
}

std::optional<std::string> BattleSeal::open(std::string_view datagram) {
    const auto label = labelOf(datagram);
    if (!label || !isFresh(label->counter) || (_peerId != 0 && label->sender != _peerId)) return std::nullopt;
    // Only the request to connect can lack the server's id, so a recorded connection gets no further than that.
    const bool firstContact = _end == Link::End::Server && label->receiver == 0;
    if (label->receiver != _ownId && !firstContact) return std::nullopt;

    std::string plain(datagram.size() - OverheadBytes, '\0');
    const unsigned char* const bytes = bytesOf(datagram);
    if (crypto_aead_xchacha20poly1305_ietf_decrypt(reinterpret_cast<unsigned char*>(plain.data()), nullptr, nullptr,
                                                   bytes + LabelBytes, datagram.size() - LabelBytes, bytes, LabelBytes,
                                                   bytes + NonceOffset, _receiveKey.data()) != 0)
        return std::nullopt;
    _peerId = label->sender;
    remember(label->counter);
    return plain;
}

bool BattleSeal::isFresh(uint64_t counter) const {
    if (counter > _newest) return true;
    return _newest - counter < WindowSize && (_seen >> (_newest - counter) & 1) == 0;
}

void BattleSeal::remember(uint64_t counter) {
    if (counter > _newest) {
        _seen = counter - _newest < WindowSize ? _seen << (counter - _newest) : 0;
        _newest = counter;
    }
    _seen |= uint64_t{1} << (_newest - counter);
}
