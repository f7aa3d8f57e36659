// The client's end of the battle link: a BattleSession on a UDP socket.
#pragma once

#include <memory>

#include "app/network/Link.h"

namespace asio {
class io_context;
}

namespace UdpLink {
std::shared_ptr<Link> connect(asio::io_context& io, const LinkAddress& address, Link::Listener listener);
}
