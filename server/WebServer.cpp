#include "server/WebServer.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "server/Loopback.h"

using asio::ip::tcp;

namespace server {
namespace {

constexpr size_t MaxRequestBytes = 64 * 1024;

struct Call {
    tcp::socket socket;
    std::array<char, 4096> incoming;
    std::string request;
    std::string reply;
};

// Returns nothing while the request is incomplete.
std::optional<WebServer::Request> parse(const std::string& text) {
    constexpr std::string_view LengthHeader = "Content-Length:";
    const size_t headEnd = text.find("\r\n\r\n");
    if (headEnd == text.npos) return std::nullopt;
    const std::string body = text.substr(headEnd + 4);
    const size_t length = text.find(LengthHeader);
    if (length < headEnd && body.size() < std::strtoul(&text[length + LengthHeader.size()], nullptr, 10))
        return std::nullopt;

    std::string method, target;
    std::istringstream(text) >> method >> target;
    const size_t query = std::min(target.find('?'), target.size());
    WebServer::Request request{target.substr(0, query)};
    std::istringstream fields(target.substr(std::min(query + 1, target.size())) + "&" + body);
    for (std::string field; std::getline(fields, field, '&');) {
        if (const size_t equals = field.find('='); equals != field.npos)
            request.fields[field.substr(0, equals)] = field.substr(equals + 1);
    }
    return request;
}

} // namespace

struct WebServer::Sockets {
    Handler handler;
    asio::io_context io;
    tcp::acceptor acceptor{io};
    std::multimap<double, std::shared_ptr<Call>> due;

    void accept() {
        acceptor.async_accept([this](asio::error_code error, tcp::socket socket) {
            if (!error) read(std::make_shared<Call>(Call{std::move(socket)}));
            accept();
        });
    }

    void read(const std::shared_ptr<Call>& call) {
        call->socket.async_read_some(asio::buffer(call->incoming), [this, call](asio::error_code error, size_t size) {
            if (error || call->request.size() > MaxRequestBytes) return;
            const auto request = parse(call->request.append(call->incoming.data(), size));
            if (!request) return read(call);
            const Reply reply = handler(*request);
            call->reply = fmt::format("HTTP/1.1 {} -\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}",
                                      reply.status, reply.body.size(), reply.body);
            due.insert({Clock::now() + reply.delay, call});
        });
    }
};

WebServer::WebServer(std::unique_ptr<Sockets> sockets) : _sockets(std::move(sockets)) {}

WebServer::~WebServer() = default;

std::unique_ptr<WebServer> WebServer::listen(int port, Handler handler) {
    auto sockets = std::make_unique<Sockets>();
    sockets->handler = std::move(handler);
    if (const asio::error_code error = listenOnLoopback(sockets->acceptor, port)) {
        logError("[WebServer] can't listen: {}", error.message());
        return nullptr;
    }
    sockets->accept();
    return std::unique_ptr<WebServer>(new WebServer(std::move(sockets)));
}

int WebServer::port() const { return _sockets->acceptor.local_endpoint().port(); }

void WebServer::poll() {
    _sockets->io.poll();
    auto& due = _sockets->due;
    while (!due.empty() && due.begin()->first <= Clock::now()) {
        const std::shared_ptr<Call> call = due.extract(due.begin()).mapped();
        asio::async_write(call->socket, asio::buffer(call->reply), [call](asio::error_code, size_t) {});
    }
}

bool WebServer::isDelaying() const { return !_sockets->due.empty(); }

} // namespace server
