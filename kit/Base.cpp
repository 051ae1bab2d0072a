/*
 * Keeps the game's speed in the clock's time scale; a pause sets it to 0.
 */
#include "kit/Base.h"

#include "engine/time/Clock.h"

namespace Kit {

using Engine::Clock;

float Base::GameSpeed() const
{
    return Clock::TimeScale();
}

void Base::SetGameSpeed(float speed)
{
    Clock::SetTimeScale(speed);
}

void Base::Pause()
{
    // A second pause would otherwise remember 0 as the speed.
    if (IsPaused())
        return;
    mSpeedBeforePause = GameSpeed();
    SetGameSpeed(0);
}

void Base::Resume()
{
    if (IsPaused())
        SetGameSpeed(mSpeedBeforePause);
}

}
