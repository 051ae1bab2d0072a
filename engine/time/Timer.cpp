/*
 * Keeps delayed and repeated calls in one list and runs the due ones from the main loop. A handle
 * holds just a number, looked up anew on each use. Cancelling empties an entry's action; Update
 * takes empty entries out after its walk.
 */
#include "engine/time/Timer.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Engine {

namespace {

struct Entry
{
    std::uint64_t number = 0;
    double due = 0;
    double period = 0; // 0 for a single call
    bool isReal = false;
    Action action; // none once it is over
};

// In the order of the calls; numbers only grow.
std::vector<Entry> sEntries;
std::uint64_t sLastNumber = 0;

double Now(bool isReal)
{
    return isReal ? Clock::RealTime() : Clock::Time();
}

Entry* Find(std::uint64_t number)
{
    // The list stays sorted, as growing numbers are appended and removal keeps the order. A
    // default handle's 0 finds nothing, since numbers begin at 1.
    const auto place = std::lower_bound(sEntries.begin(), sEntries.end(), number,
                                        [](const Entry& entry, std::uint64_t n) { return entry.number < n; });
    return place != sEntries.end() && place->number == number ? &*place : nullptr;
}

}

Timer Timer::Start(float seconds, bool repeats, bool isReal, Action action)
{
    Timer timer;
    timer.mNumber = ++sLastNumber;
    // At least 0.001, as a period of 0 marks a single call.
    const double period = repeats ? std::max(double(seconds), 0.001) : 0;
    sEntries.push_back({timer.mNumber, Now(isReal) + double(seconds), period, isReal, std::move(action)});
    return timer;
}

Timer Timer::After(float seconds, Action action)
{
    return Start(seconds, false, false, std::move(action));
}

Timer Timer::AfterReal(float seconds, Action action)
{
    return Start(seconds, false, true, std::move(action));
}

Timer Timer::Every(float seconds, Action action)
{
    return Start(seconds, true, false, std::move(action));
}

bool Timer::IsRunning() const
{
    const Entry* entry = Find(mNumber);
    return entry && entry->action;
}

void Timer::Cancel()
{
    if (Entry* entry = Find(mNumber))
        entry->action = nullptr;
}

void Timer::CancelAll()
{
    for (Entry& entry : sEntries)
        entry.action = nullptr;
}

void Timer::Update()
{
    const std::size_t count = sEntries.size(); // what an action adds waits for the next frame
    for (std::size_t i = 0; i < count; ++i) {
        const double now = Now(sEntries[i].isReal);
        if (sEntries[i].due > now + Clock::Grace || !sEntries[i].action)
            continue;
        // A copy, as the action may cancel itself or start timers, which can move the list in
        // memory.
        const Action action = sEntries[i].action;
        // Due at 10 with a period of 0.5, a call made at 10.1 is next due at 10.5; one made at
        // 11.2 is next due at 11.2, so missed periods are dropped.
        if (sEntries[i].period > 0)
            sEntries[i].due = std::max(sEntries[i].due + sEntries[i].period, now);
        else
            sEntries[i].action = nullptr;
        Guarded("timer", action);
    }
    std::erase_if(sEntries, [](const Entry& entry) { return !entry.action; });
}

}
