/*
 * Keeps the entries in a vector in the order of arrival, and beside it a hash map from each key to
 * its index there. Lookups go through the hash map, walks through the vector. Whatever adds,
 * removes or moves an entry must change both, or keys lead to the wrong values.
 */
#pragma once

#include <initializer_list>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

// A map that is walked in the order in which its keys came, wherever that order can be seen: stored records, boards,
// lists on the screen.
template <class K, class V>
class OrderedMap
{
public:
    using Entry = std::pair<K, V>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries)
    {
        // For a key that stands twice, the first place and the last value count.
        for (const Entry& entry : entries)
            (*this)[entry.first] = entry.second;
    }

    std::size_t Count() const { return mEntries.size(); }
    bool IsEmpty() const { return mEntries.empty(); }
    bool Has(const K& key) const { return mPlaces.count(key) != 0; }

    // None when the key is missing.
    V* Find(const K& key)
    {
        const auto place = mPlaces.find(key);
        return place == mPlaces.end() ? nullptr : &mEntries[place->second].second;
    }
    // The cast is harmless, as the other Find changes nothing.
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    V Get(const K& key, V otherwise = {}) const
    {
        const V* value = Find(key);
        return value ? *value : otherwise;
    }

    // For keys that must be there.
    const V& At(const K& key) const
    {
        if (const V* value = Find(key))
            return *value;
        throw std::out_of_range("no such key in the map");
    }

    // Adds a default value for a missing key; an existing key keeps its place. The reference lasts
    // only until the next new key or removal, which may move the entries.
    V& operator[](const K& key)
    {
        const auto [place, isNew] = mPlaces.try_emplace(key, mEntries.size());
        if (isNew)
            mEntries.emplace_back(key, V());
        return mEntries[place->second].second;
    }

    bool Remove(const K& key)
    {
        const auto place = mPlaces.find(key);
        if (place == mPlaces.end())
            return false;
        // Everything behind the gap moves up by one, so its index must follow: with a, b, c at 0,
        // 1, 2, removing b brings c to 1. This takes time in proportion to the size of the map.
        mEntries.erase(mEntries.begin() + std::ptrdiff_t(place->second));
        for (auto& [other, position] : mPlaces) {
            if (position > place->second)
                --position;
        }
        mPlaces.erase(place);
        return true;
    }

    void Clear()
    {
        mEntries.clear();
        mPlaces.clear();
    }

    // Values may be changed during a walk, but keys must not be, since the hash map would still
    // hold the old ones.
    auto begin() { return mEntries.begin(); }
    auto end() { return mEntries.end(); }
    auto begin() const { return mEntries.begin(); }
    auto end() const { return mEntries.end(); }

    // Order counts: the same entries in another order are not equal.
    bool operator==(const OrderedMap& other) const { return mEntries == other.mEntries; }

private:
    std::vector<Entry> mEntries;
    std::unordered_map<K, std::size_t> mPlaces;
};

}
