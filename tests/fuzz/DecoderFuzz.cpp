// What a hostile server could send, for libFuzzer; tools/fuzz builds and runs it. The first two bytes choose a message,
// the rest is tried as its body and as a stream of frames.
#include <cstdlib>

#include "app/messages_cn/Bytes.h"
#include "app/network/Framing.h"
#include "engine/Log.h"

namespace {

// A message that can be decoded must encode to the same bytes.
void check(const WireFrame& frame) {
    const auto message = Codec::decode(frame);
    if (message && !frame.body.starts_with(Codec::encode(*message).value().body)) std::abort();
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size) {
    if (size < 2) return -1;
    Log::setLevel(Log::Level::Off);
    const auto types = MessageType::all();
    const std::string_view rest(data + 2, size - 2);
    check({.id = types[Bytes::toUnsigned({data, 2}) % types.size()].id, .body = std::string(rest)});

    Framing::Reader reader;
    for (const std::string_view piece : {rest.substr(0, rest.size() / 2), rest.substr(rest.size() / 2)}) {
        reader.feed(piece);
        while (const auto frame = reader.next()) check(*frame);
    }
    return 0;
}
