/*
 * Searches a list of decoded values for a number, and merges two lists of maps.
 */
#include "framework/Toolbox/Util/QelListConvert.h"

namespace Qel {

int QelListConvert::indexOfInt(const Value& list, int number)
{
    const auto elements = list.As<Engine::ValueList>();
    for (std::size_t i = 0; i < elements.size(); ++i) {
        if (Convert::toInt(elements[i]) == number)
            return int(i);
    }
    return -1;
}

Engine::Value QelListConvert::addList(const Value& list, const Value& other)
{
    if (isEmpty(list))
        return other;
    // A list joined to itself has nothing to add. Past this point both lists exist and have
    // elements, which the Find calls below rely on.
    if (isEmpty(other) || list.Find<Engine::ValueList>() == other.Find<Engine::ValueList>())
        return list;
    const std::size_t count = std::max(list.Find<Engine::ValueList>()->size(), other.Find<Engine::ValueList>()->size());
    Engine::ValueList joined;
    for (std::size_t i = 0; i < count; ++i) {
        const Value map = dictionaryValue(list, int(i));
        const Value more = dictionaryValue(other, int(i));
        auto* members = Convert::Shared<Engine::ValueMap>(map);
        const auto* newMembers = more.Find<Engine::ValueMap>();
        // Equal pointers mean that both lists hold the very same map, which would then be written
        // while it is being read.
        if (members && newMembers && members != newMembers) {
            for (const auto& [key, value] : *newMembers)
                (*members)[key] = value;
        }
        // A place where neither list has a map is left out, so the ones behind it move up.
        if (members || newMembers)
            joined.push_back(members ? map : more);
    }
    return joined;
}

}
