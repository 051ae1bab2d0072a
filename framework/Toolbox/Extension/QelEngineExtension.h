#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/scene/Node.h"

#include <type_traits>

namespace Qel {

// What every screen does all the time.
class QelEngineExtension
{
public:
    // Shows or hides a node, or the node of a component; one that is none or gone is left alone.
    static void TrySetActive(Engine::Node* node, bool set)
    {
        if (node && node->IsActive() != set)
            node->SetActive(set);
    }
    static void TrySetActive(Engine::Component* component, bool set)
    {
        if (component)
            TrySetActive(component->GetNode(), set);
    }

    // Adds to what stands under a key.
    template <class V>
    static void AddExt(Engine::OrderedMap<int, V>& map, int key, std::type_identity_t<V> value)
    {
        map[key] += value;
    }
};

}
