#include "tests/host/Memory.h"

#include <fstream>
#include <malloc.h>
#include <stdexcept>
#include <string>

// Only there with the memory checks, which keep what was freed.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

double Megabytes()
{
    if (__sanitizer_get_current_allocated_bytes)
        return double(__sanitizer_get_current_allocated_bytes()) / (1 << 20);
    malloc_trim(0); // what was freed doesn't count
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;) {
        if (double kilobytes = 0; word == "RssAnon:" && status >> kilobytes)
            return kilobytes / 1024;
    }
    throw std::runtime_error("the system doesn't tell how much memory is held");
}
