// One connection, seen from either end. It lives on the thread that runs its sockets.
#pragma once

#include <chrono>
#include <functional>

#include "app/network/Transport.h"

class Link {
public:
    enum class End { Client, Server };
    // Opened, any number of Received, then Lost; or Failed alone. The listener may send and close, but must not
    // destroy the link.
    using Listener = std::function<void(LinkReport::Kind, WireFrame)>;

    static constexpr std::chrono::milliseconds OpenTimeout{10'000};
    // How long a closed link goes on delivering what was sent before.
    static constexpr std::chrono::milliseconds Linger{2'000};

    virtual ~Link() = default;

    // The frame waits while the link is coming up.
    virtual void send(const WireFrame& frame, bool necessary) = 0;
    // The listener receives nothing more.
    virtual void close() = 0;
};
