// The real links: TLS over TCP, and sealed UDP for battles. The server's certificate is checked against
// `Settings::serverCertificate` and `serverName`, as they are when a link is opened.
#pragma once

#include <memory>

#include "app/network/Transport.h"

class SocketTransport final : public Transport {
public:
    enum class Pace {
        OwnThread,
        // The sockets work only inside `poll`, so that a test can turn client and server by hand on one thread.
        Polled,
    };

    explicit SocketTransport(Pace pace = Pace::OwnThread);
    ~SocketTransport() override;

    void open(MessageChannel channel, const LinkAddress& address) override;
    void close(MessageChannel channel) override;
    void send(MessageChannel channel, WireFrame frame, bool necessary) override;
    std::vector<LinkReport> poll() override;

private:
    struct Sockets;
    std::unique_ptr<Sockets> _sockets;
};
