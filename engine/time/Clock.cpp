/*
 * Moves the game's shared clock on by a frame.
 */
#include "engine/time/Clock.h"

#include "engine/time/PhoneTime.h"

#include <algorithm>

namespace Engine {

double Clock::SecondsSinceStart()
{
    static const double start = PhoneTime::SecondsSwitchedOn();
    return sIsSimulated ? sRealTime : PhoneTime::SecondsSwitchedOn() - start;
}

void Clock::Step(float seconds)
{
    sDelta = sIsSimulated ? seconds : std::clamp(seconds, 0.0f, 1 / 3.0f);
    sTime += double(sDelta) * double(sScale);
    // Real time takes a stall in full: 5 seconds add 5 here, but a third to sTime at scale 1.
    sRealTime += double(sIsSimulated ? sDelta : std::max(seconds, 0.0f));
    ++sFrame;
}

}
