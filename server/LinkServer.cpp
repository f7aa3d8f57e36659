#include "server/LinkServer.h"

#include <asio/io_context.hpp>
#include <asio/ip/udp.hpp>
#include <map>
#include <random>

#include "app/network/BattleSession.h"
#include "app/network/TlsLink.h"
#include "engine/Log.h"
#include "server/Loopback.h"

using asio::ip::tcp;
using asio::ip::udp;
using namespace std::chrono_literals;

namespace {
constexpr int FreePortTries = 20;
constexpr int MaxReorderingMs = 30;
} // namespace

struct LinkServer::Sockets {
    struct Connection {
        std::shared_ptr<Link> link;
        MessageChannel channel;
        std::string battleKey;
        bool announced = false;
        bool silent = false;
    };

    // Outlives its connection while it delivers the last frames.
    struct Session {
        std::shared_ptr<BattleSession> session;
        udp::endpoint client;
    };

    asio::ssl::context tls{asio::ssl::context::tls_server};
    asio::io_context io;
    tcp::acceptor logicAcceptor{io};
    tcp::acceptor battleAcceptor{io};
    udp::socket datagrams{io};
    asio::steady_timer serviceTimer{io};
    std::array<char, 2048> incoming;
    udp::endpoint incomingFrom;

    Peer lastPeer = 0;
    std::map<Peer, Connection> connections;
    // By the client's id of the connection.
    std::map<uint64_t, Session> sessions;
    std::map<uint64_t, std::string> battleKeys;
    std::vector<Event> events;
    Weather weather;
    std::mt19937 chance;

    asio::error_code bindBattle(int port) {
        asio::error_code error = listenOnLoopback(battleAcceptor, port);
        if (!error) datagrams.close(error);
        if (!error) datagrams.open(udp::v4(), error);
        if (!error) datagrams.bind({asio::ip::address_v4::loopback(), battleAcceptor.local_endpoint().port()}, error);
        return error;
    }

    asio::error_code start(const Options& options) {
        asio::error_code error;
        tls.use_certificate_chain_file(options.certificate.certificateFile, error);
        if (!error) tls.use_private_key_file(options.certificate.keyFile, asio::ssl::context::pem, error);
        if (!error) error = listenOnLoopback(logicAcceptor, options.logicPort);
        if (error) return error;
        // A port that is free for TCP may be taken for UDP.
        int tries = options.battlePort == 0 ? FreePortTries : 1;
        do error = bindBattle(options.battlePort);
        while (error && --tries > 0);
        if (error) return error;

        accept(logicAcceptor, MessageChannel::Logic);
        accept(battleAcceptor, MessageChannel::Battle);
        readDatagrams();
        serviceSessions();
        return {};
    }

    Link::Listener listenerOf(Peer peer) {
        return [this, peer](LinkReport::Kind kind, const WireFrame& frame) { onReport(peer, kind, frame); };
    }

    void accept(tcp::acceptor& acceptor, MessageChannel channel) {
        acceptor.async_accept([this, &acceptor, channel](asio::error_code error, tcp::socket socket) {
            if (!error) {
                const Peer peer = ++lastPeer;
                connections[peer] = {TlsLink::accept(std::move(socket), tls, listenerOf(peer)), channel};
            }
            accept(acceptor, channel);
        });
    }

    void onReport(Peer peer, LinkReport::Kind kind, const WireFrame& frame) {
        Connection& connection = connections.at(peer);
        if (kind == LinkReport::Kind::Failed || kind == LinkReport::Kind::Lost) {
            if (connection.announced) add(Event::Kind::Lost, peer);
            connections.erase(peer);
        } else if (connection.announced) {
            onFrame(peer, frame);
        } else if (connection.channel == MessageChannel::Logic || !connection.battleKey.empty()) {
            add(Event::Kind::Opened, peer);
        } else if (kind == LinkReport::Kind::Received) {
            onKeyFrame(peer, frame);
        }
    }

    void onKeyFrame(Peer peer, const WireFrame& frame) {
        const auto key = battleKeys.find(BattleSeal::keyIdOf(frame.body));
        if (frame.id != Framing::BattleKeyFrameId || key == battleKeys.end() || key->second != frame.body)
            return close(peer);
        connections.at(peer).battleKey = key->second;
        add(Event::Kind::Opened, peer);
    }

    void onFrame(Peer peer, const WireFrame& frame) {
        const Connection& connection = connections.at(peer);
        auto message = connection.silent ? std::nullopt : Codec::decode(frame);
        if (message && message->type().fromClient() && message->type().channel == connection.channel)
            add(Event::Kind::Received, peer, std::move(message));
    }

    void add(Event::Kind kind, Peer peer, std::optional<AnyMessage> message = {}) {
        Connection& connection = connections.at(peer);
        connection.announced = true;
        events.push_back({kind, peer, connection.channel, connection.battleKey, std::move(message)});
    }

    void close(Peer peer) {
        const auto closed = connections.extract(peer);
        if (closed) closed.mapped().link->close();
    }

    void readDatagrams() {
        datagrams.async_receive_from(asio::buffer(incoming), incomingFrom, [this](asio::error_code error, size_t size) {
            if (!error)
                throughWeather([this, datagram = std::string(incoming.data(), size), from = incomingFrom] {
                    onDatagram(datagram, from);
                });
            readDatagrams();
        });
    }

    void onDatagram(const std::string& datagram, const udp::endpoint& from) {
        const auto label = BattleSeal::labelOf(datagram);
        if (!label) return;
        if (!sessions.contains(label->sender)) {
            const auto key = battleKeys.find(label->keyId);
            if (key == battleKeys.end() || !BattleSeal(key->second, Link::End::Server).open(datagram)) return;
            beginSession(label->sender, key->second, from);
        }
        // The client may have changed its network: its newest datagram has the address, a repeated old one doesn't.
        Session& known = sessions.at(label->sender);
        if (known.session->receive(datagram) == BattleSession::Verdict::Newest) known.client = from;
    }

    void beginSession(uint64_t clientId, const std::string& key, const udp::endpoint& from) {
        Session& begun = sessions[clientId];
        const auto transmit = [this, &begun](std::string datagram) {
            throughWeather([this, datagram = std::move(datagram), to = begun.client] {
                asio::error_code lostLikeAnyOther;
                datagrams.send_to(asio::buffer(datagram), to, 0, lostLikeAnyOther);
            });
        };
        const Peer peer = ++lastPeer;
        begun = {std::make_shared<BattleSession>(key, Link::End::Server, transmit, listenerOf(peer)), from};
        connections[peer] = {begun.session, MessageChannel::Battle, key};
    }

    void serviceSessions() {
        for (const auto& [id, known] : sessions) known.session->service();
        std::erase_if(sessions, [](const auto& entry) { return entry.second.session->finished(); });
        serviceTimer.expires_after(BattleSession::ServiceInterval);
        serviceTimer.async_wait([this](asio::error_code) { serviceSessions(); });
    }

    bool happens(double rate) { return std::bernoulli_distribution(rate)(chance); }

    void throughWeather(const std::function<void()>& pass) {
        if (happens(weather.loss)) return;
        for (int copies = happens(weather.duplication) ? 2 : 1; copies > 0; --copies) {
            const auto delay = weather.delay + 1ms * (happens(weather.reordering) ? 1 + chance() % MaxReorderingMs : 0);
            if (delay == 0ms) {
                pass();
                continue;
            }
            const auto timer = std::make_shared<asio::steady_timer>(io, delay);
            timer->async_wait([timer, pass](asio::error_code) { pass(); });
        }
    }
};

LinkServer::LinkServer(std::unique_ptr<Sockets> sockets) : _sockets(std::move(sockets)) {}

LinkServer::~LinkServer() = default;

std::unique_ptr<LinkServer> LinkServer::listen(const Options& options) {
    auto sockets = std::make_unique<Sockets>();
    if (const asio::error_code error = sockets->start(options)) {
        logError("[LinkServer] can't listen: {}", error.message());
        return nullptr;
    }
    return std::unique_ptr<LinkServer>(new LinkServer(std::move(sockets)));
}

int LinkServer::logicPort() const { return _sockets->logicAcceptor.local_endpoint().port(); }

int LinkServer::battlePort() const { return _sockets->battleAcceptor.local_endpoint().port(); }

void LinkServer::allowBattleKey(const std::string& key) { _sockets->battleKeys[BattleSeal::keyIdOf(key)] = key; }

void LinkServer::revokeBattleKey(const std::string& key) { _sockets->battleKeys.erase(BattleSeal::keyIdOf(key)); }

std::vector<LinkServer::Event> LinkServer::poll(std::chrono::milliseconds patience) {
    const auto deadline = std::chrono::steady_clock::now() + patience;
    do flush();
    while (_sockets->events.empty() && _sockets->io.run_one_until(deadline) > 0);
    return std::exchange(_sockets->events, {});
}

void LinkServer::flush() { _sockets->io.poll(); }

void LinkServer::send(Peer peer, const AnyMessage& message) {
    if (const auto frame = Codec::encode(message)) sendFrame(peer, *frame, message.type().necessary);
}

void LinkServer::sendFrame(Peer peer, const WireFrame& frame, bool necessary) {
    const auto found = _sockets->connections.find(peer);
    if (found == _sockets->connections.end() || found->second.silent) return;
    // A copy, since a send that fails ends the connection.
    const auto link = found->second.link;
    link->send(frame, necessary);
}

void LinkServer::close(Peer peer) { _sockets->close(peer); }

void LinkServer::setSilent(Peer peer, bool silent) {
    const auto found = _sockets->connections.find(peer);
    if (found != _sockets->connections.end()) found->second.silent = silent;
}

void LinkServer::setWeather(const Weather& weather, unsigned seed) {
    _sockets->weather = weather;
    _sockets->chance.seed(seed);
}
