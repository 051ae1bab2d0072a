/*
 * Asks for memory without filling it and has a worker write one byte in each stretch of 4096, so
 * that the caller needn't wait.
 */
#include "engine/base/FreshMemory.h"

#include "engine/base/Workers.h"

namespace Engine {

std::shared_ptr<char[]> FreshMemory(std::size_t size, Action whenTouched)
{
    constexpr std::size_t Page = 4096;
    const std::shared_ptr<char[]> memory(new char[size]);
    // Holds its own share of the memory, which therefore outlives a caller that lets go early.
    const auto touch = [memory, size] {
        volatile char* bytes = memory.get();
        for (std::size_t i = 0; i < size; i += Page)
            bytes[i] = 0;
    };
    Workers::Run(touch, std::move(whenTouched));
    return memory;
}

}
