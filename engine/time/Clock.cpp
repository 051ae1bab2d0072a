#include "engine/time/Clock.h"

#include <algorithm>
#include <ctime>

namespace Engine {

namespace {

// The usual steady clock stands still while the device sleeps.
double SecondsSinceBoot()
{
    std::timespec time{};
    ::clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

}

double Clock::SecondsSinceStart()
{
    static const double start = SecondsSinceBoot();
    return sIsSimulated ? sRealTime : SecondsSinceBoot() - start;
}

void Clock::Step(float seconds)
{
    sDelta = sIsSimulated ? seconds : std::clamp(seconds, 0.0f, 1 / 3.0f);
    sTime += double(sDelta) * double(sScale);
    sRealTime += double(sIsSimulated ? sDelta : std::max(seconds, 0.0f));
    ++sFrame;
}

}
