#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/scene/Screen.h"
#include "engine/time/Clock.h"
#include "host/Game.h"
#include "host/Options.h"
#include "host/Script.h"
#include "host/Window.h"
#include "kit/Base.h"
#include "kit/Frame.h"
#include "kit/Module.h"

#include <chrono>
#include <cstdio>
#include <malloc.h>

using namespace Engine;

namespace {

// Time since the last call, held back on screens that are faster than the game: pieces on the board move by frames.
float NextFrameTime()
{
    using namespace std::chrono;
    const auto* base = Kit::Modules::Find<Kit::Base>();
    const duration<double> shortest(1.0 / ((base ? base->FrameRate() : 60) + 1));
    static steady_clock::time_point last = steady_clock::now();
    double seconds = duration<double>(steady_clock::now() - last).count();
    if (seconds < shortest.count()) {
        const timespec rest{0, long((shortest.count() - seconds) * 1e9)};
        nanosleep(&rest, nullptr);
        seconds = duration<double>(steady_clock::now() - last).count();
    }
    last = steady_clock::now();
    return float(seconds);
}

// Who started the game by a picture on the desktop sees no console.
std::unique_ptr<Host::Game> Begin(const Host::Options& options, const Host::Window& window)
{
    try {
        return std::make_unique<Host::Game>(options);
    } catch (const std::exception& error) {
        window.Say(error.what());
        throw;
    }
}

int Run(const Host::Options& options)
{
    if (options.seed)
        SeedRandom(*options.seed);
    Clock::Simulate(options.IsSimulated());
    Host::Window window("Lumara", options.width, options.height, options.isHeadless);
    Screen::SetSafeInsets({.top = float(options.notch)});
    const auto game = Begin(options, window);

    std::unique_ptr<Host::Script> script;
    if (!options.script.empty()) {
        script = std::make_unique<Host::Script>(options.script, [&window] { return window.Capture(); });
        script->Start();
    }
    for (int frame = 1; window.HandleEvents(); ++frame) {
        // Without a display drawing takes most of the time.
        const bool isSeen = !options.isHeadless || !script || !script->IsWaiting() || frame % 10 == 0;
        Kit::Frame::Run(options.IsSimulated() ? 1 / 60.0f : NextFrameTime(), [&] {
            if (isSeen)
                window.Draw();
        });
        if (frame == options.frames || (script && script->IsOver()) || !game->GoesOn())
            break;
    }
    if (!options.shot.empty())
        window.Capture().SavePng(options.shot);
    if (script && !script->Failure().empty()) {
        std::fprintf(stderr, "%s\n", script->Failure().c_str());
        return 1;
    }
    if (script && !script->IsOver()) {
        std::fprintf(stderr, "%s: the game ended before the script did\n", options.script.c_str());
        return 1;
    }
    return 0;
}

}

int main(int count, char** words)
{
    // Drivers take and release large blocks every frame; giving them back to the system each time costs more than
    // drawing.
    mallopt(M_MMAP_THRESHOLD, 256 << 20);
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    try {
        for (int i = 1; i < count; ++i) {
            if (std::string_view(words[i]) == "--help") {
                std::fputs(Host::Options::Help(), stdout);
                return 0;
            }
        }
        return Run(Host::Options::Parse(count, words));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
