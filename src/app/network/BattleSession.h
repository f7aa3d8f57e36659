// One end of a battle connection. Its owner transports the datagrams, ENet resends and orders them, and BattleSeal
// seals them. ENet insists on a socket of its own and has no hook for what it sends, so it talks over the loopback
// interface to a relay socket, where its datagrams are picked up and put in.
#pragma once

#include "app/network/BattleSeal.h"

class BattleSession final : public Link {
public:
    using Transmit = std::function<void(std::string datagram)>;

    // How often the owner has to call `service`.
    static constexpr std::chrono::milliseconds ServiceInterval{10};
    // An open connection is lost when nothing is acknowledged for this long.
    static constexpr std::chrono::milliseconds SilenceTimeout{30'000};

    // A client's end begins to connect with the first `service`.
    BattleSession(std::string_view battleKey, End end, Transmit transmit, Listener listener);
    ~BattleSession() override;

    enum class Verdict { Refused, Late, Newest };
    Verdict receive(std::string_view datagram);
    void service();
    // Nothing is left to send or to hear.
    bool finished() const { return _state == State::Finished; }

    void send(const WireFrame& frame, bool necessary) override;
    void close() override;

private:
    enum class State { Opening, Open, Closing, Finished };
    struct Enet;

    void onConnect();
    void onPacket(std::string_view packet);
    void finish();
    void enqueue(const WireFrame& frame, bool necessary);
    void flush();
    void limitResendPauses();

    BattleSeal _seal;
    Transmit _transmit;
    Listener _listener;
    std::unique_ptr<Enet> _enet;
    State _state = State::Opening;
    // While opening or closing: when to give up, on ENet's clock.
    uint32_t _deadline = 0;
    std::vector<std::pair<WireFrame, bool>> _waiting;
};
