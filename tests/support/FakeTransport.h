// The server links without sockets: records what the client sends and hands it what a test delivers. Both directions
// go through the real codec, and deliveries reach the listeners with the next pump.
#pragma once

#include <optional>

#include "app/network/Transport.h"

class FakeTransport final : public Transport {
public:
    // Gives the message service a new FakeTransport. Sends are recorded whether or not their link is open.
    static FakeTransport& install();

    // Everything sent on either link, oldest first.
    const std::vector<AnyMessage>& sent() const { return _sent; }
    std::vector<std::string> sentNames() const;
    template <class Message>
    std::vector<Message> sent() const {
        std::vector<Message> found;
        for (const AnyMessage& message : _sent)
            if (const Message* match = message.as<Message>()) found.push_back(*match);
        return found;
    }
    void clearSent() { _sent.clear(); }

    // deliver(GC_RECONNECT{.success = 1}). A message without an order id gets the next one.
    void deliver(const AnyMessage& message);
    void deliverFrame(WireFrame frame);
    void report(MessageChannel channel, LinkReport::Kind kind);

    // Every address that the channel was opened to, oldest first.
    const std::vector<LinkAddress>& opened(MessageChannel channel) const { return link(channel).opened; }
    bool isOpen(MessageChannel channel) const { return link(channel).isOpen; }

    // What `open` reports with the next pump; nothing for a server that never answers.
    std::optional<LinkReport::Kind> answerToOpen = LinkReport::Kind::Opened;

    void open(MessageChannel channel, const LinkAddress& address) override;
    void close(MessageChannel channel) override;
    void send(MessageChannel channel, WireFrame frame, bool necessary) override;
    std::vector<LinkReport> poll() override;

private:
    struct Link {
        std::vector<LinkAddress> opened;
        bool isOpen = false;
    };
    const Link& link(MessageChannel channel) const { return _links[static_cast<int>(channel)]; }
    Link& link(MessageChannel channel) { return _links[static_cast<int>(channel)]; }

    Link _links[2];
    std::vector<AnyMessage> _sent;
    std::vector<LinkReport> _reports;
    int64_t _orderId = 0;
};
