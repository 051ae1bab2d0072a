#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace Engine {

// The game's one source of chance. The same seed gives the same game.
void SeedRandom(std::uint64_t seed);

int RandomInt(int min, int max);         // from min up to, but not including, max; min when there is nothing between
float RandomFloat(float min, float max); // both ends are possible
float Random01();

template <class T>
void Shuffle(std::vector<T>& list)
{
    for (std::size_t i = list.size(); i > 1; --i)
        std::swap(list[i - 1], list[std::size_t(RandomInt(0, int(i)))]);
}

}
