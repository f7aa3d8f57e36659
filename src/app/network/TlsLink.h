// Frames over TLS over TCP: the logic link, and the battle link in the store-review mode. Only the sources that run
// sockets include this header.
#pragma once

#include <asio/ip/tcp.hpp>
#include <asio/ssl.hpp>
#include <asio/steady_timer.hpp>

#include "app/network/Framing.h"
#include "app/network/Link.h"

class TlsLink final : public Link, public std::enable_shared_from_this<TlsLink> {
public:
    // What the server's certificate is checked against.
    struct Trust {
        // PEM. Without it the system's authorities are trusted.
        std::optional<std::string> authority;
        std::string serverName;
    };

    static std::shared_ptr<Link> connect(asio::io_context& io, const LinkAddress& address, const Trust& trust,
                                         Listener listener);
    static std::shared_ptr<Link> accept(asio::ip::tcp::socket socket, asio::ssl::context& context, Listener listener);

    TlsLink(asio::ip::tcp::socket socket, asio::ssl::context& context, Listener listener);

    void send(const WireFrame& frame, bool necessary) override;
    void close() override;

private:
    enum class State { Opening, Open, Closing, Finished };

    void resolve(const LinkAddress& address);
    void connectTo(const std::vector<asio::ip::tcp::endpoint>& endpoints);
    void handshake(asio::ssl::stream_base::handshake_type side);
    void read();
    void write();
    void finishAfter(std::chrono::milliseconds delay);
    void finish(std::string_view reason);

    asio::ssl::stream<asio::ip::tcp::socket> _stream;
    asio::ip::tcp::resolver _resolver;
    asio::steady_timer _timer;
    Listener _listener;
    State _state = State::Opening;
    std::array<char, 16 * 1024> _incoming;
    Framing::Reader _reader;
    std::string _waiting;
    std::string _writing;
};
