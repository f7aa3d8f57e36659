#include "app/network/BattleSession.h"

#include <enet/enet.h>
#include <enet/time.h>

#include <algorithm>

#include "app/network/Framing.h"
#include "engine/Log.h"

namespace {

// With the seal and the IP headers this passes any path unfragmented.
constexpr enet_uint32 Mtu = 1180;
constexpr enet_uint32 MaxResendPauseMs = 500;
constexpr int RelayBufferBytes = 256 * 1024;

uint32_t deadlineAfter(std::chrono::milliseconds delay) { return enet_time_get() + delay.count(); }

bool sameAddress(const ENetAddress& a, const ENetAddress& b) { return a.host == b.host && a.port == b.port; }

} // namespace

struct BattleSession::Enet {
    ENetHost* host = nullptr;
    ENetSocket relay = ENET_SOCKET_NULL;
    ENetAddress relayAddress{};

    ~Enet() {
        if (host) enet_host_destroy(host);
        if (relay != ENET_SOCKET_NULL) enet_socket_destroy(relay);
    }

    ENetPeer* peer() const { return host->peers; }

    bool open() {
        static const bool initialised = enet_initialize() == 0;
        ENetAddress loopback{};
        if (!initialised || enet_address_set_host_ip(&loopback, "127.0.0.1") != 0) return false;
        host = enet_host_create(&loopback, 1, 1, 0, 0);
        relay = enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM);
        if (!host || relay == ENET_SOCKET_NULL || enet_socket_bind(relay, &loopback) != 0) return false;
        enet_socket_set_option(relay, ENET_SOCKOPT_RCVBUF, RelayBufferBytes);

        host->mtu = peer()->mtu = Mtu;
        host->maximumPacketSize = Framing::HeaderBytes + Codec::MaxBodyBytes;
        // Other programs on this device could reach ENet's port and get around the seal, so only the relay is let in.
        peer()->data = &relayAddress;
        host->intercept = [](ENetHost* host, ENetEvent*) -> int {
            return !sameAddress(host->receivedAddress, *static_cast<const ENetAddress*>(host->peers->data));
        };
        return enet_socket_set_option(relay, ENET_SOCKOPT_NONBLOCK, 1) == 0 &&
               enet_socket_get_address(relay, &relayAddress) == 0;
    }

    void setTimeout(std::chrono::milliseconds timeout) const {
        enet_peer_timeout(peer(), 0, timeout.count(), timeout.count());
    }
};

BattleSession::BattleSession(std::string_view battleKey, End end, Transmit transmit, Listener listener)
    : _seal(battleKey, end),
      _transmit(std::move(transmit)),
      _listener(std::move(listener)),
      _enet(std::make_unique<Enet>()) {
    if (!_enet->open() || (end == End::Client && !enet_host_connect(_enet->host, &_enet->relayAddress, 1, 0))) {
        logError("[BattleSession] no socket to be had");
        _enet.reset();
        return;
    }
    _enet->setTimeout(OpenTimeout);
    _deadline = deadlineAfter(OpenTimeout);
}

BattleSession::~BattleSession() = default;

BattleSession::Verdict BattleSession::receive(std::string_view datagram) {
    const uint64_t newestBefore = _seal.newestCounter();
    auto plain = _enet && !finished() ? _seal.open(datagram) : std::nullopt;
    if (!plain) return Verdict::Refused;
    const ENetBuffer buffer{.data = plain->data(), .dataLength = plain->size()};
    enet_socket_send(_enet->relay, &_enet->host->address, &buffer, 1);
    service();
    return _seal.newestCounter() > newestBefore ? Verdict::Newest : Verdict::Late;
}

void BattleSession::service() {
    if (finished()) return;
    if (!_enet) return finish();

    limitResendPauses();
    ENetEvent event;
    while (!finished() && enet_host_service(_enet->host, &event, 0) > 0) {
        if (event.type == ENET_EVENT_TYPE_CONNECT) onConnect();
        if (event.type == ENET_EVENT_TYPE_DISCONNECT) finish();
        if (event.type == ENET_EVENT_TYPE_RECEIVE) {
            onPacket({reinterpret_cast<const char*>(event.packet->data), event.packet->dataLength});
            enet_packet_destroy(event.packet);
        }
    }
    flush();
    if (_state != State::Open && ENET_TIME_GREATER_EQUAL(enet_time_get(), _deadline)) finish();
}

// ENet doubles the pause with every resend. After an outage of ten seconds the match would stand still for ten more.
void BattleSession::limitResendPauses() {
    ENetPeer* const peer = _enet->peer();
    const enet_uint32 limit = std::max(MaxResendPauseMs, 2 * peer->roundTripTime);
    ENetList* const sent = &peer->sentReliableCommands;
    for (ENetListIterator node = enet_list_begin(sent); node != enet_list_end(sent); node = enet_list_next(node)) {
        auto* const command = reinterpret_cast<ENetOutgoingCommand*>(node);
        command->roundTripTimeout = std::min(command->roundTripTimeout, limit);
        const enet_uint32 due = command->sentTime + command->roundTripTimeout;
        if (ENET_TIME_LESS(due, peer->nextTimeout)) peer->nextTimeout = due;
    }
}

void BattleSession::onConnect() {
    if (_state != State::Opening) return;
    _state = State::Open;
    _enet->setTimeout(SilenceTimeout);
    // By default, ENet drops unreliable packets on purpose whenever the round trip time varies.
    enet_peer_throttle_configure(_enet->peer(), ENET_PEER_PACKET_THROTTLE_INTERVAL, ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    for (const auto& [frame, necessary] : std::exchange(_waiting, {})) enqueue(frame, necessary);
    _listener(LinkReport::Kind::Opened, {});
}

void BattleSession::onPacket(std::string_view packet) {
    if (_state != State::Open) return;
    Framing::Reader reader;
    reader.feed(packet);
    if (auto frame = reader.next())
        _listener(LinkReport::Kind::Received, std::move(*frame));
    else
        logError("[BattleSession] a packet that holds no frame is dropped");
}

void BattleSession::finish() {
    const State before = std::exchange(_state, State::Finished);
    if (before == State::Opening) _listener(LinkReport::Kind::Failed, {});
    if (before == State::Open) _listener(LinkReport::Kind::Lost, {});
}

void BattleSession::send(const WireFrame& frame, bool necessary) {
    if (_state == State::Opening) _waiting.emplace_back(frame, necessary);
    if (_state != State::Open) return;
    enqueue(frame, necessary);
    flush();
}

// Both kinds share one ENet channel, so an unreliable packet is delivered in order or not at all.
void BattleSession::enqueue(const WireFrame& frame, bool necessary) {
    std::string bytes;
    Framing::append(bytes, frame);
    ENetPacket* const packet =
        enet_packet_create(bytes.data(), bytes.size(), necessary ? ENET_PACKET_FLAG_RELIABLE : 0);
    if (packet && enet_peer_send(_enet->peer(), 0, packet) != 0) enet_packet_destroy(packet);
}

void BattleSession::flush() {
    enet_host_flush(_enet->host);
    char bytes[ENET_PROTOCOL_MAXIMUM_MTU];
    ENetBuffer buffer{.data = bytes, .dataLength = sizeof bytes};
    ENetAddress sender;
    for (int size; (size = enet_socket_receive(_enet->relay, &sender, &buffer, 1)) > 0;)
        if (sameAddress(sender, _enet->host->address)) _transmit(_seal.seal({bytes, static_cast<size_t>(size)}));
}

void BattleSession::close() {
    if (_state == State::Opening) _state = State::Finished;
    if (_state != State::Open) return;
    _state = State::Closing;
    _deadline = deadlineAfter(Linger);
    enet_peer_disconnect_later(_enet->peer(), 0);
    flush();
}
