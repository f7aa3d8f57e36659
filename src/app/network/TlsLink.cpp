#include "app/network/TlsLink.h"

#include <asio/connect.hpp>
#include <asio/write.hpp>

#include "engine/Log.h"

using asio::ip::tcp;

namespace {

// More than this unsent means that the other end has stopped reading.
constexpr size_t MaxWaitingBytes = 8 * Codec::MaxBodyBytes;

// When the authority can't be read the context trusts nobody.
asio::ssl::context clientContext(const TlsLink::Trust& trust) {
    asio::ssl::context context(asio::ssl::context::tls_client);
    SSL_CTX_set_min_proto_version(context.native_handle(), TLS1_2_VERSION);
    context.set_verify_mode(asio::ssl::verify_peer);
    asio::error_code error;
    if (trust.authority)
        context.add_certificate_authority(asio::buffer(*trust.authority), error);
    else
        context.set_default_verify_paths(error);
    if (error) logError("[TlsLink] the trusted certificate can't be read: {}", error.message());
    return context;
}

bool expectName(SSL* ssl, const std::string& name) {
    if (X509_VERIFY_PARAM_set1_ip_asc(SSL_get0_param(ssl), name.c_str()) == 1) return true;
    return !name.empty() && SSL_set_tlsext_host_name(ssl, name.c_str()) == 1 && SSL_set1_host(ssl, name.c_str()) == 1;
}

} // namespace

TlsLink::TlsLink(tcp::socket socket, asio::ssl::context& context, Listener listener)
    : _stream(std::move(socket), context),
      _resolver(_stream.get_executor()),
      _timer(_stream.get_executor()),
      _listener(std::move(listener)) {}

std::shared_ptr<Link> TlsLink::connect(asio::io_context& io, const LinkAddress& address, const Trust& trust,
                                       Listener listener) {
    asio::ssl::context context = clientContext(trust);
    auto link = std::make_shared<TlsLink>(tcp::socket(io), context, std::move(listener));
    if (expectName(link->_stream.native_handle(), trust.serverName)) {
        link->finishAfter(OpenTimeout);
        link->resolve(address);
    } else {
        link->finish("the server's name is unusable");
    }
    return link;
}

std::shared_ptr<Link> TlsLink::accept(tcp::socket socket, asio::ssl::context& context, Listener listener) {
    auto link = std::make_shared<TlsLink>(std::move(socket), context, std::move(listener));
    link->finishAfter(OpenTimeout);
    link->handshake(asio::ssl::stream_base::server);
    return link;
}

void TlsLink::resolve(const LinkAddress& address) {
    asio::error_code notNumeric;
    const auto ip = asio::ip::make_address(address.host, notNumeric);
    if (!notNumeric) return connectTo({tcp::endpoint(ip, address.port)});

    _resolver.async_resolve(address.host, std::to_string(address.port),
                            [this, self = shared_from_this()](asio::error_code error, const auto& found) {
                                if (_state != State::Opening) return;
                                if (error) return finish(error.message());
                                connectTo({found.begin(), found.end()});
                            });
}

void TlsLink::connectTo(const std::vector<tcp::endpoint>& endpoints) {
    asio::async_connect(_stream.next_layer(), endpoints,
                        [this, self = shared_from_this()](asio::error_code error, const tcp::endpoint&) {
                            if (_state != State::Opening) return;
                            if (error) return finish(error.message());
                            handshake(asio::ssl::stream_base::client);
                        });
}

void TlsLink::handshake(asio::ssl::stream_base::handshake_type side) {
    asio::error_code ignored;
    _stream.next_layer().set_option(tcp::no_delay(true), ignored);
    _stream.async_handshake(side, [this, self = shared_from_this()](asio::error_code error) {
        if (_state != State::Opening) return;
        if (error) return finish(error.message());
        _state = State::Open;
        _timer.cancel();
        write();
        read();
        _listener(LinkReport::Kind::Opened, {});
    });
}

void TlsLink::read() {
    _stream.async_read_some(
        asio::buffer(_incoming), [this, self = shared_from_this()](asio::error_code error, size_t size) {
            if (error) return finish(error == asio::ssl::error::stream_truncated ? "closed" : error.message());
            _reader.feed({_incoming.data(), size});
            while (auto frame = _reader.next())
                if (_state == State::Open) _listener(LinkReport::Kind::Received, std::move(*frame));
            if (_reader.broken()) return finish("a frame of another version or an impossible length");
            if (_state != State::Finished) read();
        });
}

void TlsLink::send(const WireFrame& frame, bool) {
    if (_state != State::Opening && _state != State::Open) return;
    if (_waiting.size() > MaxWaitingBytes) return finish("the other end doesn't read");
    Framing::append(_waiting, frame);
    if (_state == State::Open) write();
}

void TlsLink::write() {
    if (!_writing.empty()) return;
    if (_waiting.empty()) {
        // Reading goes on until the other end closes too: closing over unread bytes could destroy the last frames.
        asio::error_code ignored;
        if (_state == State::Closing) _stream.next_layer().shutdown(tcp::socket::shutdown_send, ignored);
        return;
    }
    _writing.swap(_waiting);
    asio::async_write(_stream, asio::buffer(_writing),
                      [this, self = shared_from_this()](asio::error_code error, size_t) {
                          if (error) return finish(error.message());
                          _writing.clear();
                          write();
                      });
}

void TlsLink::close() {
    if (_state == State::Closing || _state == State::Finished) return;
    if (std::exchange(_state, State::Closing) == State::Opening) return finish("closed");
    finishAfter(Linger);
    write();
}

void TlsLink::finishAfter(std::chrono::milliseconds delay) {
    _timer.expires_after(delay);
    _timer.async_wait([this, self = shared_from_this(), state = _state](asio::error_code cancelled) {
        if (!cancelled && _state == state) finish("no answer");
    });
}

void TlsLink::finish(std::string_view reason) {
    const State before = std::exchange(_state, State::Finished);
    asio::error_code ignored;
    _stream.next_layer().close(ignored);
    _resolver.cancel();
    _timer.cancel();
    if (before != State::Opening && before != State::Open) return;
    logInfo("[TlsLink] {}: {}", before == State::Open ? "lost" : "not opened", reason);
    _listener(before == State::Open ? LinkReport::Kind::Lost : LinkReport::Kind::Failed, {});
}
