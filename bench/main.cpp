#include <benchmark/benchmark.h>
#include <cstdlib>
#include <malloc.h>

int main(int count, char** words)
{
    mallopt(M_MMAP_THRESHOLD, 256 << 20); // as in the game
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
