#pragma once

#include <sys/resource.h>

// The most that this process has held at once, in megabytes.
inline double PeakMemory()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return double(usage.ru_maxrss) / 1024;
}
