#include "kit/Frame.h"

#include "engine/base/Workers.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "engine/time/Task.h"
#include "engine/time/Timer.h"
#include "engine/time/Tween.h"
#include "engine/web/HttpClient.h"
#include "kit/Module.h"

#include <cmath>

namespace Kit {

using namespace Engine;

void Frame::Run(float seconds, const std::function<void()>& draw)
{
    Clock::Step(seconds);
    const ShutdownType before = Modules::LastShutdown();
    Modules::Update(Clock::DeltaTime(), Clock::RealDeltaTime());
    if (Modules::LastShutdown() != before)
        return; // one of them has ended the game, and all that is left of it would ask for them
    if (Clock::IsSimulated())
        Workers::Finish(); // what a script sees must not depend on how fast a file was decoded
    Workers::Update();
    HttpClient::Update();
    Pointer::Update();

    Scene::Start();
    Scene::Frame();
    Routines::Update();
    Tween::Update();
    Timer::Update();
    Scene::LateFrame();
    Scene::Start();

    if (draw)
        draw();
    Routines::EndOfFrame();
    Scene::Purge();
}

void Frame::RunFor(float seconds)
{
    for (int frames = int(std::lround(seconds * 60)); frames > 0; --frames)
        Run(1 / 60.0f);
}

}
