#include "bench/Game.h"
#include "bench/Program.h"

#include "engine/base/Strings.h"
#include "host/Shortcuts.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <sys/mman.h>
#include <utility>
#include <vector>

namespace Bench {

namespace {

// Lies in memory that the processes share: some scripts end theirs in the middle.
struct Longest
{
    double seconds, at;
    char script[64];
};

// Of this thread alone: what workers and other programs do meanwhile doesn't count.
double WorkTime()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void Play(const std::filesystem::path& script, const std::filesystem::path& data, Longest& longest)
{
    constexpr int MostFrames = 60 * 900;
    setenv("GALLIUM_NOOP", "true", 1); // a graphics card that answers at once
    Program program(data);
    Host::Script finger(script, [&program] { return program.Capture(); });
    finger.Start();
    bool isStarted = false;
    int jumps = 0;
    for (int frame = 0; frame < MostFrames && !finger.IsOver(); ++frame) {
        const double before = WorkTime();
        program.Frame();
        const double seconds = WorkTime() - before;
        isStarted = isStarted || Host::Shortcuts::CanDo("open");
        const bool isJump = std::exchange(jumps, Host::Shortcuts::Done()) != jumps;
        if (!isStarted || isJump || seconds <= longest.seconds)
            continue;
        longest.seconds = seconds;
        longest.at = double(frame) / 60;
        std::snprintf(longest.script, sizeof longest.script, "%s", script.stem().c_str());
    }
    if (!finger.Failure().empty())
        std::printf("%s\n", finger.Failure().c_str());
}

std::vector<std::filesystem::path> Scripts()
{
    const std::filesystem::path folder = PROJECT_FOLDER "/tests/scripts";
    std::vector<std::filesystem::path> scripts;
    for (const auto& where : {folder, folder / "level-5"}) {
        for (const auto& entry : std::filesystem::directory_iterator(where)) {
            if (entry.path().extension() == ".txt")
                scripts.push_back(entry.path());
        }
    }
    std::ranges::sort(scripts, {}, [](const auto& script) { return script.stem(); }); // "NAME-again" after "NAME"
    return scripts;
}

}

void FindLongestFrame()
{
    constexpr std::string_view Again = "-again";
    void* shared = mmap(nullptr, sizeof(Longest), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& longest = *static_cast<Longest*>(shared);
    std::filesystem::path data;
    for (const std::filesystem::path& script : Scripts()) {
        if (!script.stem().string().ends_with(Again))
            data = DataFolder(script.stem(), script.parent_path() / "player");
        RunApart([&] { Play(script, data, longest); });
    }
    std::printf("longest frame  %.1f ms of the game's own work, %.1f s after the start of %s\n", longest.seconds * 1000,
                longest.at, longest.script);
    munmap(shared, sizeof(Longest));
}

}
