#pragma once

#include "engine/base/OrderedMap.h"

namespace Qel {

// A map inside a stored record: an object with a member for each key.
template <class K, class V>
using QelSerializableDictionary = Engine::OrderedMap<K, V>;

}
