/*
 * Merges loosely typed values in place. replaceValue picks the way by the kind of a, and MergeMaps
 * and MergeLists call it again for each member both sides have, so nested values are merged too.
 * Because maps and lists are shared, all copies of a see the change.
 */
#include "framework/Util/QelObjectConvert.h"

namespace Qel {

namespace {

void MergeMaps(Engine::ValueMap& a, const Engine::ValueMap& b)
{
    for (const auto& [key, value] : b) {
        if (Engine::Value* old = a.Find(key))
            QelObjectConvert::replaceValue(*old, value);
        else
            a[key] = value;
    }
}

void MergeLists(Engine::ValueList& a, const Engine::ValueList& b)
{
    for (std::size_t i = 0; i < b.size(); ++i) {
        // A missing element leaves its place alone: 1, 2 merged with none, 7 gives 1, 7.
        if (b[i].IsNone())
            continue;
        if (i < a.size())
            QelObjectConvert::replaceValue(a[i], b[i]);
        else
            a.push_back(b[i]);
    }
}

}

Engine::Value QelObjectConvert::toObjectList(const Value& obj, const Value& otherwise)
{
    if (obj.IsNone())
        return otherwise;
    return obj.Is<Engine::ValueList>() ? obj : Value(Engine::ValueList{obj});
}

void QelObjectConvert::replaceValue(Value& a, const Value& b)
{
    if (auto* map = Shared<Engine::ValueMap>(a)) {
        const auto* other = b.Find<Engine::ValueMap>();
        // If b is no map, a stays as it is. The same map on both sides is skipped, as it would be
        // changed while being read.
        if (other && other != map)
            MergeMaps(*map, *other);
    } else if (auto* list = Shared<Engine::ValueList>(a)) {
        const auto* other = b.Find<Engine::ValueList>();
        if (other && other != list)
            MergeLists(*list, *other);
    } else {
        a = b;
    }
}

}
