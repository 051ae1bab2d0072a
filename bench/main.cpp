#include "bench/Game.h"
#include "bench/Program.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

int main(int count, char** words)
{
    mallopt(M_MMAP_THRESHOLD, 256 << 20); // as in the game
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    if (count == 1) {
        Bench::RunApart(&Bench::PlayGame); // the benchmarks set up the game's parts in their own way
        Bench::FindLongestFrame();
    }
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
