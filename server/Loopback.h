// Both servers listen on this machine alone.
#pragma once

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

// Binds to this port, or to a free one if it is 0. Several acceptors may hold a port until one of them listens.
inline asio::error_code holdOnLoopback(asio::ip::tcp::acceptor& acceptor, int port) {
    using asio::ip::tcp;
    asio::error_code error;
    acceptor.close(error);
    acceptor.open(tcp::v4(), error);
    if (!error) acceptor.set_option(tcp::acceptor::reuse_address(true), error);
    if (!error) acceptor.bind(tcp::endpoint(asio::ip::address_v4::loopback(), port), error);
    return error;
}

inline asio::error_code listenOnLoopback(asio::ip::tcp::acceptor& acceptor, int port) {
    asio::error_code error = holdOnLoopback(acceptor, port);
    if (!error) acceptor.listen(asio::ip::tcp::acceptor::max_listen_connections, error);
    return error;
}

// Keeps a free port for servers that listen there one after the other: in between, no other program gets it.
class HeldPort {
public:
    HeldPort() { holdOnLoopback(_holder, 0); }
    // 0 if there is none.
    int number() const {
        asio::error_code error;
        return _holder.local_endpoint(error).port();
    }

private:
    asio::io_context _io;
    asio::ip::tcp::acceptor _holder{_io};
};
