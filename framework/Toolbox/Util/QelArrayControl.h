/*
 * Holds lists of nodes that are filled through the described fields and can only be read from
 * outside. One component keeps a single list, the other an ordered map from names to lists of the
 * same type.
 */
#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Nodes that a layout hands to the code as a list.
class QelArrayControl : public Engine::Component
{
public:
    using Nodes = std::vector<Engine::Ref<Engine::Node>>;

    const Nodes& Value() const { return mValue; }
    // A negative index turns into a huge size_t, so at() throws for it just as for one past the
    // end.
    Engine::Node* Item(int index) const { return mValue.at(std::size_t(index)); }
    int Count() const { return int(mValue.size()); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("mValue", &QelArrayControl::mValue);
    }

private:
    Nodes mValue;
};

// The same with a list for each name.
class QelDictionaryControl : public Engine::Component
{
public:
    using Nodes = QelArrayControl::Nodes;

    const Nodes& Item(const std::string& key) const { return m_Value.At(key); }
    int Count() const { return int(m_Value.Count()); }
    // An unknown key counts as 0 and never reaches Item.
    int ListCount(const std::string& key) const { return ContainsKey(key) ? int(Item(key).size()) : 0; }
    bool ContainsKey(const std::string& key) const { return m_Value.Has(key); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("m_Value", &QelDictionaryControl::m_Value);
    }

private:
    Engine::OrderedMap<std::string, Nodes> m_Value;
};

}
