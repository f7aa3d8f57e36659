// Frames as bytes, the same on both links and in both directions.
#pragma once

#include "app/messages_cn/Codec.h"

namespace Framing {

constexpr int Version = 1;
constexpr size_t HeaderBytes = 17;
// The first frame of a battle link over TCP; its body is the battle key.
constexpr int BattleKeyFrameId = 0;

void append(std::string& out, const WireFrame& frame);

// Cuts a stream of bytes into frames.
class Reader {
public:
    void feed(std::string_view bytes);
    // Nothing until a whole frame is there.
    std::optional<WireFrame> next();
    // A header had another version or an impossible length. Nothing after it can be read.
    bool broken() const { return _broken; }

private:
    std::string _buffer;
    size_t _consumed = 0;
    bool _broken = false;
};

} // namespace Framing
