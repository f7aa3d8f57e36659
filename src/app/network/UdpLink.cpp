#include "app/network/UdpLink.h"

#include <algorithm>
#include <asio/io_context.hpp>
#include <asio/ip/udp.hpp>
#include <asio/steady_timer.hpp>

#include "app/network/BattleSession.h"
#include "engine/Log.h"

using asio::ip::udp;

namespace {

// Room for datagrams that arrive while the device is busy with something else.
constexpr int ReceiveBufferBytes = 1024 * 1024;

// If anything goes wrong before the server answers, the session times out. The socket stays unconnected, so that it
// still works when the device changes its network.
class ClientLink final : public Link, public std::enable_shared_from_this<ClientLink> {
public:
    ClientLink(asio::io_context& io, const std::string& key, Listener listener)
        : _socket(io),
          _resolver(io),
          _timer(io),
          _session(
              key, End::Client, [this](const std::string& datagram) { transmit(datagram); }, std::move(listener)) {}

    void start(const LinkAddress& address) {
        asio::error_code notNumeric;
        const auto ip = asio::ip::make_address(address.host, notNumeric);
        if (notNumeric)
            resolve(address);
        else
            aimAt(udp::endpoint(ip, address.port));
        service();
    }

    void send(const WireFrame& frame, bool necessary) override { _session.send(frame, necessary); }
    void close() override { _session.close(); }

private:
    void resolve(const LinkAddress& address) {
        _resolver.async_resolve(address.host, std::to_string(address.port),
                                [this, self = shared_from_this()](asio::error_code error, const auto& found) {
                                    if (_session.finished()) return;
                                    if (error || found.empty()) return logInfo("[UdpLink] unknown host");
                                    const auto v4 = std::find_if(found.begin(), found.end(), [](const auto& entry) {
                                        return entry.endpoint().address().is_v4();
                                    });
                                    aimAt(v4 == found.end() ? *found.begin() : *v4);
                                });
    }

    void aimAt(const udp::endpoint& server) {
        _server = server;
        asio::error_code error;
        _socket.open(server.protocol(), error);
        if (!error) _socket.bind(udp::endpoint(server.protocol(), 0), error);
        if (!error) _socket.non_blocking(true, error);
        if (error) return logError("[UdpLink] no socket to be had: {}", error.message());
        asio::error_code lessWillDo;
        _socket.set_option(udp::socket::receive_buffer_size(ReceiveBufferBytes), lessWillDo);
        if (!_firstDatagram.empty()) transmit(_firstDatagram);
        read();
    }

    void transmit(const std::string& datagram) {
        if (!_socket.is_open()) {
            _firstDatagram = datagram;
            return;
        }
        asio::error_code lostLikeAnyOther;
        _socket.send_to(asio::buffer(datagram), _server, 0, lostLikeAnyOther);
    }

    void read() {
        _socket.async_receive(asio::buffer(_incoming),
                              [this, self = shared_from_this()](asio::error_code error, size_t size) {
                                  if (!error) _session.receive({_incoming.data(), size});
                                  if (!_session.finished()) read();
                              });
    }

    void service() {
        _session.service();
        if (_session.finished()) {
            asio::error_code ignored;
            _socket.close(ignored);
            _resolver.cancel();
            return;
        }
        _timer.expires_after(BattleSession::ServiceInterval);
        _timer.async_wait([this, self = shared_from_this()](asio::error_code) { service(); });
    }

    udp::socket _socket;
    udp::resolver _resolver;
    udp::endpoint _server;
    // The request to connect, while the server's name is being looked up.
    std::string _firstDatagram;
    asio::steady_timer _timer;
    std::array<char, 2048> _incoming;
    BattleSession _session;
};

} // namespace

std::shared_ptr<Link> UdpLink::connect(asio::io_context& io, const LinkAddress& address, Link::Listener listener) {
    auto link = std::make_shared<ClientLink>(io, address.key, std::move(listener));
    link->start(address);
    return link;
}
