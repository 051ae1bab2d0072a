#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Engine {

// What the phone says about the time, in milliseconds. Anybody can set its date. Nobody can set for how long it has
// been switched on, asleep or awake.
struct PhoneTime
{
    std::int64_t Date = 0; // since 1970 began in UTC
    std::int64_t Uptime = 0;
    std::string Boot; // another one each time it is switched on

    static PhoneTime Now();
    static double SecondsSwitchedOn(); // the same as Uptime, to the nanosecond
    // Tests have a phone of their own; none gives back the real one.
    static void Simulate(std::function<PhoneTime()> phone);
};

}
