// Encrypts and authenticates the datagrams of one battle connection with the battle key, and rejects a datagram that is
// forged, repeated or from another connection.
#pragma once

#include <array>

#include "app/network/Link.h"

class BattleSeal {
public:
    // The unencrypted part of a datagram, so that a server can find its key and its connection.
    struct Label {
        uint64_t keyId = 0;
        uint64_t sender = 0;
        // 0 until the client has heard the server.
        uint64_t receiver = 0;
        uint64_t counter = 0;
    };

    static constexpr size_t OverheadBytes = 49;

    static uint64_t keyIdOf(std::string_view battleKey);
    // Nothing for a datagram of another version or an impossible size. Not authenticated.
    static std::optional<Label> labelOf(std::string_view datagram);

    BattleSeal(std::string_view battleKey, Link::End end);

    std::string seal(std::string_view plain);
    std::optional<std::string> open(std::string_view datagram);
    // The highest counter that `open` has accepted.
    uint64_t newestCounter() const { return _newest; }

private:
    using Key = std::array<unsigned char, 32>;

    bool isFresh(uint64_t counter) const;
    void remember(uint64_t counter);

    Link::End _end;
    Key _sendKey;
    Key _receiveKey;
    uint64_t _keyId;
    // Each end draws a random id for each connection.
    uint64_t _ownId = 0;
    uint64_t _peerId = 0;
    uint64_t _sent = 0;
    uint64_t _newest = 0;
    // Bit n: the counter `_newest - n` has been seen.
    uint64_t _seen = 1;
};
