#include "bench/Game.h"

#include <benchmark/benchmark.h>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

// In a process of its own: the benchmarks set up the game's parts in their own way.
void PlayGameApart()
{
    const pid_t child = fork();
    if (child > 0)
        waitpid(child, nullptr, 0);
    if (child != 0)
        return;
    try {
        Bench::PlayGame();
    } catch (const std::exception& error) {
        std::printf("%s\n", error.what());
    }
    std::fflush(stdout);
    std::_Exit(0);
}

}

int main(int count, char** words)
{
    mallopt(M_MMAP_THRESHOLD, 256 << 20); // as in the game
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    if (count == 1)
        PlayGameApart();
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
