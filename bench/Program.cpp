#include "bench/Program.h"

#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "kit/Frame.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

namespace Bench {

using namespace Engine;

namespace {

Host::Options OptionsFor(const std::filesystem::path& data)
{
    SeedRandom(3);
    Clock::Simulate(true);
    Host::Options options;
    options.isHeadless = true;
    options.data = data;
    options.tables = PROJECT_FOLDER "/tests/game/Tables"; // the scripts name their prices
    return options;
}

}

Program::Program(const std::filesystem::path& data) : mWindow("Bench", 540, 960, true), mGame(OptionsFor(data)) {}

void Program::Frame()
{
    Kit::Frame::Run(1 / 60.0f, [this] { mWindow.Draw(); });
}

void Program::RunUntil(const std::function<bool()>& isSo)
{
    for (int frame = 0; !isSo(); ++frame) {
        if (frame == 3600)
            throw std::runtime_error("the game got stuck");
        Frame();
    }
}

void Program::Play(const std::filesystem::path& script)
{
    Host::Script finger(script, [this] { return Capture(); });
    finger.Start();
    RunUntil([&finger] { return finger.IsOver(); });
}

void RunApart(const std::function<void()>& work)
{
    std::fflush(stdout);
    const pid_t child = fork();
    if (child > 0)
        waitpid(child, nullptr, 0);
    if (child != 0)
        return;
    try {
        work();
    } catch (const std::exception& error) {
        std::printf("%s\n", error.what());
    }
    std::fflush(stdout);
    std::_Exit(0);
}

std::filesystem::path DataFolder(const std::string& name, const std::filesystem::path& files)
{
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("LumaraBench-" + name);
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    if (std::filesystem::exists(files))
        std::filesystem::copy(files, folder);
    return folder;
}

}
