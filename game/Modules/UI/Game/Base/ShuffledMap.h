/*
 * Copies a map's entries into a list, shuffles it and inserts them into a new map in that order,
 * leaving the given map unchanged.
 */
#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"

#include <vector>

namespace Lumara {

// The same entries in a random order.
template <class Key, class T>
Engine::OrderedMap<Key, T> GetShuffledMap(const Engine::OrderedMap<Key, T>& map)
{
    std::vector<std::pair<Key, T>> entries(map.begin(), map.end());
    Engine::Shuffle(entries);
    Engine::OrderedMap<Key, T> shuffled;
    for (auto& [key, value] : entries)
        shuffled[key] = std::move(value);
    return shuffled;
}

}
