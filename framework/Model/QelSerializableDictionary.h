#pragma once

#include "engine/base/Type.h"

#include <stdexcept>

namespace Qel {

// A map inside a stored record: an object with a member for each key. Whoever can only keep lists fills the two below.
template <class K, class V>
class QelSerializableDictionary : public Engine::OrderedMap<K, V>
{
public:
    using Engine::OrderedMap<K, V>::OrderedMap;

    void OnBeforeSerialize() {}
    // Takes the pairs from the lists, as far as the shorter one reaches. A key that stands twice throws.
    void OnAfterDeserialize()
    {
        this->Clear();
        for (std::size_t i = 0; i < std::min(_keys.size(), _values.size()); ++i) {
            if (this->Has(_keys[i]))
                throw std::invalid_argument("a key stands twice in a stored map");
            (*this)[_keys[i]] = _values[i];
        }
    }

    std::vector<K> _keys;
    std::vector<V> _values;
};

}

template <class K, class V>
struct Engine::Container<Qel::QelSerializableDictionary<K, V>> : Engine::Container<Engine::OrderedMap<K, V>>
{
};
