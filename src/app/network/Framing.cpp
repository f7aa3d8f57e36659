#include "app/network/Framing.h"

#include "app/messages_cn/Bytes.h"

namespace Framing {

void append(std::string& out, const WireFrame& frame) {
    Bytes::append(out, Version, 1);
    Bytes::append(out, frame.id, 4);
    Bytes::append(out, frame.orderId, 8);
    Bytes::append(out, frame.body.size(), 4);
    out += frame.body;
}

void Reader::feed(std::string_view bytes) {
    if (_broken) return;
    _buffer.erase(0, _consumed);
    _consumed = 0;
    _buffer += bytes;
}

std::optional<WireFrame> Reader::next() {
    const std::string_view rest = std::string_view(_buffer).substr(_consumed);
    if (rest.size() < HeaderBytes) return std::nullopt;
    const size_t length = Bytes::toUnsigned(rest.substr(13, 4));
    _broken = rest[0] != Version || length > Codec::MaxBodyBytes;
    if (_broken || rest.size() < HeaderBytes + length) return std::nullopt;
    _consumed += HeaderBytes + length;
    return WireFrame{.id = static_cast<int>(Bytes::toSigned(rest.substr(1, 4))),
                     .orderId = Bytes::toSigned(rest.substr(5, 8)),
                     .body = std::string(rest.substr(HeaderBytes, length))};
}

} // namespace Framing
