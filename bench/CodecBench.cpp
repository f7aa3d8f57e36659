// Encoding and decoding a small, a typical and the largest message, beside a plain copy of the same bytes.
#include <benchmark/benchmark.h>

#include "app/messages_cn/Codec.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "tests/support/SampleMessage.h"

namespace {

AnyMessage sample(std::string_view name) { return sampleMessage(*MessageType::find(name)); }

AnyMessage move() { return sample("GC_MOVE_POSITION"); }

AnyMessage hpChange() { return sample("GC_CHANGE_HP"); }

// Every fighter of a full battle.
AnyMessage roster() {
    GC_SYN_PVP_PLAYER all = *sample(GC_SYN_PVP_PLAYER::Name).as<GC_SYN_PVP_PLAYER>();
    all.playerInfos = std::vector(100, all.playerInfos.front());
    return all;
}

template <class Work>
void measure(benchmark::State& state, const AnyMessage& message, Work work) {
    const WireFrame frame = *Codec::encode(message);
    for (auto _ : state) benchmark::DoNotOptimize(work(message, frame));
    state.SetBytesProcessed(state.iterations() * frame.body.size());
    state.counters["bytes"] = frame.body.size();
}

void Encode(benchmark::State& state, AnyMessage (*make)()) {
    measure(state, make(), [](const AnyMessage& message, const WireFrame&) { return Codec::encode(message); });
}

void Decode(benchmark::State& state, AnyMessage (*make)()) {
    measure(state, make(), [](const AnyMessage&, const WireFrame& frame) { return Codec::decode(frame); });
}

void PlainCopy(benchmark::State& state, AnyMessage (*make)()) {
    measure(state, make(), [](const AnyMessage&, const WireFrame& frame) { return frame.body; });
}

BENCHMARK_CAPTURE(Encode, small, move);
BENCHMARK_CAPTURE(Decode, small, move);
BENCHMARK_CAPTURE(PlainCopy, small, move);
BENCHMARK_CAPTURE(Encode, typical, hpChange);
BENCHMARK_CAPTURE(Decode, typical, hpChange);
BENCHMARK_CAPTURE(PlainCopy, typical, hpChange);
BENCHMARK_CAPTURE(Encode, largest, roster);
BENCHMARK_CAPTURE(Decode, largest, roster);
BENCHMARK_CAPTURE(PlainCopy, largest, roster);

} // namespace
