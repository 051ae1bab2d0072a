/*
 * Asks the system for its date, uptime and boot id; a simulated phone replaces what Now() gives,
 * but not SecondsSwitchedOn().
 */
#include "engine/time/PhoneTime.h"

#include <chrono>
#include <ctime>
#include <fstream>

namespace Engine {

namespace {

std::function<PhoneTime()> sSimulated;

std::string ReadBoot()
{
    // Stays empty if the file can't be read.
    std::string boot;
    std::ifstream("/proc/sys/kernel/random/boot_id") >> boot;
    return boot;
}

}

PhoneTime PhoneTime::Now()
{
    using namespace std::chrono;
    if (sSimulated)
        return sSimulated();
    // Read once, as the id can't change while the program runs.
    static const std::string boot = ReadBoot();
    return {duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count(),
            std::int64_t(SecondsSwitchedOn() * 1000), boot};
}

// The usual steady clock stands still while the phone sleeps.
double PhoneTime::SecondsSwitchedOn()
{
    std::timespec time{};
    ::clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void PhoneTime::Simulate(std::function<PhoneTime()> phone)
{
    sSimulated = std::move(phone);
}

}
