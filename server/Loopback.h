// Both servers listen on this machine alone.
#pragma once

#include <asio/ip/tcp.hpp>

// On any free port if that is 0.
inline asio::error_code listenOnLoopback(asio::ip::tcp::acceptor& acceptor, int port) {
    using asio::ip::tcp;
    asio::error_code error;
    acceptor.close(error);
    acceptor.open(tcp::v4(), error);
    if (!error) acceptor.set_option(tcp::acceptor::reuse_address(true), error);
    if (!error) acceptor.bind(tcp::endpoint(asio::ip::address_v4::loopback(), port), error);
    if (!error) acceptor.listen(tcp::acceptor::max_listen_connections, error);
    return error;
}
