/*
 * Builds typed lists and maps out of loosely typed values. ListOf, ListsOf and NumberedOf look for
 * a list or map in the value, give an empty result if there is none, and convert what they find
 * through To, which picks the converter by type.
 */
#include "framework/Toolbox/Util/QelDictionaryConvert.h"

#include <stdexcept>

namespace Qel {

namespace {

// Whatever isn't int, float or double ends up in toString, so a further type needs a branch of its
// own.
template <class T>
T To(const Engine::Value& value)
{
    if constexpr (std::is_same_v<T, int>)
        return QelObjectConvert::toInt(value);
    else if constexpr (std::is_same_v<T, float>)
        return QelObjectConvert::toFloat(value);
    else if constexpr (std::is_same_v<T, double>)
        return QelObjectConvert::toDouble(value);
    else
        return QelObjectConvert::toString(value);
}

}

Engine::Vec2 QelDictionaryConvert::vector2ListValue(const Value& d, Text key, Engine::Vec2 otherwise)
{
    // The default stands in for the list as a whole, never for one of its two numbers.
    const Value list = listValue(d, key);
    return list.IsNone() ? otherwise
                         : Engine::Vec2{QelListConvert::floatValue(list, 0), QelListConvert::floatValue(list, 1)};
}

template <class T>
std::vector<T> QelDictionaryConvert::ListOf(const Value& list)
{
    std::vector<T> result;
    if (const auto* elements = list.Find<Engine::ValueList>()) {
        for (const Value& element : *elements)
            result.push_back(To<T>(element));
    }
    return result;
}

template <class T>
std::vector<std::vector<T>> QelDictionaryConvert::ListsOf(const Value& lists)
{
    std::vector<std::vector<T>> result;
    if (const auto* elements = lists.Find<Engine::ValueList>()) {
        for (const Value& element : *elements) {
            // The outer value may be of another kind and just gives an empty result; an inner one
            // throws, so that rows don't silently go missing.
            if (!element.Is<Engine::ValueList>())
                throw std::invalid_argument(element.Describe() + " stands where a list should be");
            result.push_back(ListOf<T>(element));
        }
    }
    return result;
}

template <class T>
Engine::OrderedMap<int, T> QelDictionaryConvert::NumberedOf(const Value& map)
{
    Map<int, T> result;
    if (const auto* members = map.Find<Engine::ValueMap>()) {
        // When two keys convert to the same number, the later value replaces the earlier one.
        for (const auto& [key, value] : *members)
            result[Value(key).ToInt()] = To<T>(value);
    }
    return result;
}

// The header only declares these templates, so other source files link to the copies made here. A
// new element type needs its own line, or linking fails.
template std::vector<int> QelDictionaryConvert::ListOf<int>(const Value&);
template std::vector<float> QelDictionaryConvert::ListOf<float>(const Value&);
template std::vector<double> QelDictionaryConvert::ListOf<double>(const Value&);
template std::vector<std::string> QelDictionaryConvert::ListOf<std::string>(const Value&);
template std::vector<std::vector<int>> QelDictionaryConvert::ListsOf<int>(const Value&);
template std::vector<std::vector<float>> QelDictionaryConvert::ListsOf<float>(const Value&);
template std::vector<std::vector<double>> QelDictionaryConvert::ListsOf<double>(const Value&);
template std::vector<std::vector<std::string>> QelDictionaryConvert::ListsOf<std::string>(const Value&);
template Engine::OrderedMap<int, int> QelDictionaryConvert::NumberedOf<int>(const Value&);
template Engine::OrderedMap<int, float> QelDictionaryConvert::NumberedOf<float>(const Value&);

}
