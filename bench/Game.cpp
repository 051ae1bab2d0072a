#include "bench/Game.h"

#include "engine/base/Random.h"
#include "engine/draw/Texture.h"
#include "engine/time/Clock.h"
#include "host/Game.h"
#include "host/Options.h"
#include "host/Script.h"
#include "host/Sight.h"
#include "host/Window.h"
#include "kit/Frame.h"

#include <chrono>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <functional>
#include <malloc.h>
#include <stdexcept>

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

// As a player who has come to level 5.
Host::Options Player()
{
    Host::Options options;
    options.isHeadless = true;
    options.data = std::filesystem::temp_directory_path() / "LumaraBenchPlayer";
    std::filesystem::remove_all(options.data);
    std::filesystem::copy(PROJECT_FOLDER "/tests/scripts/level-5/player", options.data);
    return options;
}

}

void PlayGame()
{
    const Host::Options options = Player();
    SeedRandom(3);
    Clock::Simulate(true);
    const Watch start;
    Host::Window window("Bench", 540, 960, true);
    const Host::Game game(options);
    const auto runUntil = [&window](const std::function<bool()>& isSo) {
        for (int frame = 0; !isSo(); ++frame) {
            if (frame == 3600)
                throw std::runtime_error("the game got stuck");
            Kit::Frame::Run(1 / 60.0f, [&window] { window.Draw(); });
        }
    };
    runUntil([] { return Host::Sight::Has("Mask/PlayBtn"); });
    start.Print("start to home");

    Host::Script finger(PROJECT_FOLDER "/bench/play.txt", [&window] { return window.Capture(); });
    finger.Start();
    runUntil([&finger] { return finger.IsOver(); });
    const Watch tap;
    runUntil([] { return Host::Sight::Has("GameForm/Contain/Levels"); });
    tap.Print("tap to level");

    const struct mallinfo2 heap = mallinfo2();
    std::printf("memory         %.0f MB with what the graphics driver holds, which was asked for %.0f MB of textures\n",
                double(heap.uordblks + heap.hblkhd) / (1 << 20), double(Texture::TotalSize()) / (1 << 20));
}

}
