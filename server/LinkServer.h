// The server's end of both links, on the loopback interface. It has no thread: the sockets work inside `poll` and
// `flush`, so a test can turn server and client in step, and a program calls `poll` in a loop.
#pragma once

#include <chrono>
#include <memory>

#include "app/network/Transport.h"
#include "server/Certificate.h"

class LinkServer {
public:
    // One connection. Numbers are never reused; 0 is nobody.
    using Peer = int;

    struct Options {
        Certificate certificate;
        // 0: any free one. The battle port serves UDP and, for the store-review mode, TCP.
        int logicPort = 0;
        int battlePort = 0;
    };

    struct Event {
        enum class Kind { Opened, Received, Lost };
        Kind kind;
        Peer peer;
        MessageChannel channel;
        // The key that a battle link was opened with. It tells which player is at the other end.
        std::string battleKey;
        // Always one of the client's messages, and declared for this channel.
        std::optional<AnyMessage> message;
    };

    // What the network does to the battle link's datagrams, in both directions. Rates are from 0 to 1.
    struct Weather {
        double loss = 0;
        double duplication = 0;
        double reordering = 0;
        // In real time, like the resends.
        std::chrono::milliseconds delay{0};
    };

    // Null, with a line in the log, when a port is taken or the certificate can't be read.
    static std::unique_ptr<LinkServer> listen(const Options& options);
    // Ends like a server that crashes: TCP links break, UDP links fall silent.
    ~LinkServer();

    int logicPort() const;
    int battlePort() const;

    // A battle link opens only with a key that is allowed. Revoking one leaves its open links alone.
    void allowBattleKey(const std::string& key);
    void revokeBattleKey(const std::string& key);

    // What has happened since the last call; waits up to `patience` when nothing has.
    std::vector<Event> poll(std::chrono::milliseconds patience = {});
    // Sends at once what would otherwise wait for the next `poll`.
    void flush();

    // Sends on the peer's link, whatever channel the message is declared for, with the message's own `orderId`. A peer
    // that is gone is ignored, here and below.
    void send(Peer peer, const AnyMessage& message);
    void sendFrame(Peer peer, const WireFrame& frame, bool necessary);
    // Closes the link after everything sent has arrived. No event follows.
    void close(Peer peer);
    // A half-open link: it stays up, but messages are swallowed in both directions.
    void setSilent(Peer peer, bool silent);
    void setWeather(const Weather& weather, unsigned seed = 1);

private:
    struct Sockets;
    explicit LinkServer(std::unique_ptr<Sockets> sockets);

    std::unique_ptr<Sockets> _sockets;
};
