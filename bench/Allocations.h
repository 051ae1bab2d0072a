#pragma once

#include <cstddef>

namespace Bench {

// How often the program has asked for memory so far: a frame in which nothing is made should not.
std::size_t Allocations();

}
