#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>

namespace Engine {

double Clock::SecondsSinceStart()
{
    using namespace std::chrono;
    static const steady_clock::time_point start = steady_clock::now();
    return sIsSimulated ? sRealTime : duration<double>(steady_clock::now() - start).count();
}

void Clock::Step(float seconds)
{
    sDelta = sIsSimulated ? seconds : std::clamp(seconds, 0.0f, 1 / 3.0f);
    sTime += double(sDelta) * double(sScale);
    sRealTime += double(sIsSimulated ? sDelta : std::max(seconds, 0.0f));
    ++sFrame;
}

}
