// Messages to bytes and back; docs/protocol.md has the layout.
#pragma once

#include <optional>

#include "app/messages_cn/MessageType.h"

// One message as the links carry it.
struct WireFrame {
    int id = 0;
    int64_t orderId = 0;
    std::string body;
};

namespace Codec {

constexpr size_t MaxBodyBytes = 1 << 20;

// Returns nothing, and logs it, if a text, a list or the whole message is too long for the wire.
std::optional<WireFrame> encode(const MessageType& type, const void* fields);
std::optional<WireFrame> encode(const AnyMessage& message);

// Nothing for an unknown id. A damaged body gives nothing and a line in the log; bytes after the last field are
// ignored.
std::optional<AnyMessage> decode(const WireFrame& frame);

} // namespace Codec
