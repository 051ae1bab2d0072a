#include "bench/Game.h"

#include "bench/Program.h"
#include "engine/draw/Texture.h"
#include "engine/time/Clock.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"

#include <chrono>
#include <cstdio>
#include <ctime>
#include <malloc.h>

namespace Bench {

using namespace Engine;

namespace {

// What passes between two moments: on the wall, on all processors together, and for the player.
class Watch
{
public:
    void Print(const char* what) const
    {
        const std::chrono::duration<double> wall = std::chrono::steady_clock::now() - mWall;
        std::printf("%-14s %.2f s, %.2f s of processor time, %.2f s in the game\n", what, wall.count(),
                    double(std::clock() - mProcessor) / CLOCKS_PER_SEC, Clock::RealTime() - mGame);
    }

private:
    std::chrono::steady_clock::time_point mWall = std::chrono::steady_clock::now();
    std::clock_t mProcessor = std::clock();
    double mGame = Clock::RealTime();
};

// What a screen costs a phone while its player only looks at it.
void PrintStillness(const char* what, Program& program)
{
    constexpr int Settling = 180, Frames = 600;
    for (int i = 0; i < Settling; ++i)
        program.Frame();
    int pictures = 0;
    float layers = 0;
    for (int i = 0; i < Frames; ++i) {
        program.Frame();
        if (program.GetRenderer().LastFrame().drawCalls == 0)
            continue;
        ++pictures;
        layers += program.GetRenderer().Layers();
    }
    std::printf("%-14s %.1f pictures a second, each with %.1f layers of pixels\n", what, double(pictures) * 60 / Frames,
                double(layers) / std::max(pictures, 1));
}

}

void PlayGame()
{
    const Watch start;
    Program program(DataFolder("Home", PROJECT_FOLDER "/tests/scripts/level-5/player"));
    program.RunUntil([] { return Host::Sight::Has("Mask/PlayBtn"); });
    start.Print("start to home");

    program.Play(PROJECT_FOLDER "/bench/home.txt");
    PrintStillness("home", program);
    constexpr std::pair<const char*, const char*> Forms[] = {
        {"shop", "ShopForm"}, {"album", "PhotoForm"}, {"level pass", "PermitForm"}};
    for (const auto& [what, form] : Forms) {
        Host::Shortcuts::Do("open", {form});
        PrintStillness(what, program);
    }
    Host::Shortcuts::Do("open", {"HomeForm"});

    program.Play(PROJECT_FOLDER "/bench/play.txt");
    const Watch tap;
    program.RunUntil([] { return Host::Sight::Has("GameForm/Contain/Levels"); });
    tap.Print("tap to level");
    PrintStillness("level", program);

    const struct mallinfo2 heap = mallinfo2();
    std::printf("memory         %.0f MB with what the graphics driver holds, which was asked for %.0f MB of textures\n",
                double(heap.uordblks + heap.hblkhd) / (1 << 20), double(Texture::TotalSize()) / (1 << 20));
}

}
