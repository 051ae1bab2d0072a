#pragma once

#include <cstdlib>

// What somebody wishes who lets a test go on for longer, or with another chance.
inline int FromEnvironment(const char* name, int otherwise)
{
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}
