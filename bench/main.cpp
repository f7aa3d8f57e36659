#include <benchmark/benchmark.h>
#include <malloc.h>

int main(int argc, char** argv) {
    // By default the allocator raises these thresholds with the largest block freed so far, so the cost of a frame's
    // buffers would depend on what ran before. A game that has loaded its pictures has reached the upper values.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    return 0;
}
