// What the message service needs from the network: two links that carry frames. SocketTransport is the real one; tests
// put a FakeTransport in its place. Every call is made on the game's thread and returns at once.
#pragma once

#include <string>
#include <vector>

#include "app/messages_cn/Codec.h"

struct LinkAddress {
    std::string host;
    int port = 0;
    // The battle link only.
    std::string key;
    bool overTcp = false;
};

struct LinkReport {
    enum class Kind {
        Opened,
        // It never came up.
        Failed,
        // It was up, and ended without `close`.
        Lost,
        Received,
        // A frame was sent while the channel had no link.
        Dropped,
    };
    MessageChannel channel;
    Kind kind;
    WireFrame frame;

    // True for a report that becomes void once the channel's link is closed or replaced.
    bool concernsStateOf(MessageChannel link) const { return channel == link && kind != Kind::Received; }
};

class Transport {
public:
    virtual ~Transport() = default;

    // Replaces the channel's link. After `open` or `close` the earlier one reports only frames it had already received.
    virtual void open(MessageChannel channel, const LinkAddress& address) = 0;
    virtual void close(MessageChannel channel) = 0;
    // The frame waits while the link is coming up.
    virtual void send(MessageChannel channel, WireFrame frame, bool necessary) = 0;
    // What has happened since the last call, in order.
    virtual std::vector<LinkReport> poll() = 0;
};
