#include <benchmark/benchmark.h>
#include <malloc.h>

int main(int argc, char** argv) {
    // The allocator moves these thresholds with the largest block freed so far, so that a frame's buffers would cost
    // more or less by what ran before. A game that has loaded its pictures has the upper values.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    return 0;
}
