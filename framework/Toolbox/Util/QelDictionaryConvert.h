/*
 * Reads typed values out of maps, without any state of its own. The first half works on loosely
 * typed values: most readers fetch d[key] and leave conversion and default to QelObjectConvert,
 * while typed lists and numbered maps go through private templates defined in the source file. The
 * second half works on ordered maps of known types. There, addEntriesFromDictionary and filterBy
 * change their first argument; the others leave the maps alone.
 */
#pragma once

#include "framework/Toolbox/Util/QelListConvert.h"

namespace Qel {

// Reads maps, mostly the objects of a decoded JSON text. A missing map, key or value gives the default; a value that
// can't be converted throws.
class QelDictionaryConvert
{
public:
    using Value = Engine::Value;
    using Text = std::string_view;
    using Convert = QelObjectConvert;
    // Template arguments can be deduced through this alias, so callers pass an OrderedMap without
    // naming its types.
    template <class K, class V>
    using Map = Engine::OrderedMap<K, V>;

    // Has asks for the key, not for its value: a key that is there but holds none gives that none
    // back, not the default.
    static Value objectValue(const Value& d, Text key, Value otherwise = {})
    {
        return Has(d, key) ? d[key] : std::move(otherwise);
    }
    // The key isn't checked here; the converter gets whatever d[key] yields and settles on the
    // default, as in the readers below.
    static int intValue(const Value& d, Text key, int otherwise = 0) { return Convert::toInt(d[key], otherwise); }
    static std::int64_t longValue(const Value& d, Text key, std::int64_t otherwise = 0)
    {
        return Convert::toLong(d[key], otherwise);
    }
    static float floatValue(const Value& d, Text key, float otherwise = 0)
    {
        return Convert::toFloat(d[key], otherwise);
    }
    static double doubleValue(const Value& d, Text key, double otherwise = 0)
    {
        return Convert::toDouble(d[key], otherwise);
    }
    static bool boolValue(const Value& d, Text key, bool otherwise = false)
    {
        return Convert::toBool(d[key], otherwise);
    }
    static std::string stringValue(const Value& d, Text key, std::string otherwise = {})
    {
        return Convert::toString(d[key], std::move(otherwise));
    }
    static Engine::Vec2 vector2Value(const Value& d, Text key, Engine::Vec2 otherwise = {})
    {
        return Convert::toVector2(d[key], otherwise);
    }
    static Engine::Vec3 vector3Value(const Value& d, Text key, Engine::Vec3 otherwise = {})
    {
        return Convert::toVector3(d[key], otherwise);
    }
    static Engine::Vec4 vector4Value(const Value& d, Text key, Engine::Vec4 otherwise = {})
    {
        return Convert::toVector4(d[key], otherwise);
    }
    static Engine::Rect rectValue(const Value& d, Text key, Engine::Rect otherwise = {})
    {
        return Convert::toRect(d[key], otherwise);
    }
    static Value dictionaryValue(const Value& d, Text key, const Value& otherwise = {})
    {
        return Convert::toDictionary(d[key], otherwise);
    }
    static Value listValue(const Value& d, Text key, const Value& otherwise = {})
    {
        return Convert::toList(d[key], otherwise);
    }
    // C can't be deduced from the default nullptr, so a call without `otherwise` has to name it,
    // as in dictionaryValue<int>(d, key); a plain call takes the untyped overload above.
    template <class C>
    static auto dictionaryValue(const Value& d, Text key, const Map<std::string, C>* otherwise = nullptr)
    {
        return Convert::toDictionary<C>(d[key], otherwise);
    }
    // As with dictionaryValue, listValue<int>(d, key) comes here and listValue(d, key) goes to the
    // untyped one.
    template <class C>
    static auto listValue(const Value& d, Text key, const std::vector<C>* otherwise = nullptr)
    {
        return Convert::toList<C>(d[key], otherwise);
    }
    // A vector that was written as a list: [1, 2].
    static Engine::Vec2 vector2ListValue(const Value& d, Text key, Engine::Vec2 otherwise = {});

    // New lists and maps, empty where there is nothing of that kind.
    static std::vector<int> intListValue(const Value& d, Text key) { return ListOf<int>(d[key]); }
    static std::vector<float> floatListValue(const Value& d, Text key) { return ListOf<float>(d[key]); }
    static std::vector<double> doubleListValue(const Value& d, Text key) { return ListOf<double>(d[key]); }
    static std::vector<std::string> stringListValue(const Value& d, Text key) { return ListOf<std::string>(d[key]); }
    // Every element must be a list itself.
    static std::vector<std::vector<int>> intListListValue(const Value& d, Text key) { return ListsOf<int>(d[key]); }
    static std::vector<std::vector<float>> floatListListValue(const Value& d, Text key)
    {
        return ListsOf<float>(d[key]);
    }
    static std::vector<std::vector<double>> doubleListListValue(const Value& d, Text key)
    {
        return ListsOf<double>(d[key]);
    }
    static std::vector<std::vector<std::string>> stringListListValue(const Value& d, Text key)
    {
        return ListsOf<std::string>(d[key]);
    }
    // Every key must be a whole number.
    static Map<int, int> intDictValue(const Value& d, Text key) { return NumberedOf<int>(d[key]); }
    static Map<int, float> intFloatDictValue(const Value& d, Text key) { return NumberedOf<float>(d[key]); }

    // Gives the flag itself, not whether there is one: a missing key and a stored false look the
    // same.
    static bool tryGetBoolValue(const Value& d, Text key) { return boolValue(d, key); }
    // A value that isn't a map counts as empty. That test has to come first, because the result of
    // Find is dereferenced right after it.
    static bool isEmpty(const Value& d) { return !d.Is<Engine::ValueMap>() || d.Find<Engine::ValueMap>()->IsEmpty(); }
    // True also for a key whose value is none; false when d isn't a map.
    static bool containsKey(const Value& d, Text key) { return Has(d, key); }

    // --- Maps of any kind; a null pointer is a missing map
    template <class K, class V>
    static bool containsKey(const Map<K, V>& d, const std::type_identity_t<K>& key)
    {
        return d.Has(key);
    }
    // type_identity_t keeps the key out of deduction, so K comes from the map alone and a literal
    // such as "gold" can be passed for a std::string.
    template <class K, class V>
    static bool containsKey(const Map<K, V>* d, const std::type_identity_t<K>& key)
    {
        return d && d->Has(key);
    }
    // Walks the map in the same order as getValues, so keys and values at the same index belong
    // together as long as the map isn't changed in between.
    template <class K, class V>
    static std::vector<K> getKeys(const Map<K, V>& d)
    {
        std::vector<K> keys;
        for (const auto& entry : d)
            keys.push_back(entry.first);
        return keys;
    }
    // The values are copied, so replacing one in the result leaves the map as it is.
    template <class K, class V>
    static std::vector<V> getValues(const Map<K, V>& d)
    {
        std::vector<V> values;
        for (const auto& entry : d)
            values.push_back(entry.second);
        return values;
    }
    // The same as getKeys, which already builds a new vector for each call.
    template <class K, class V>
    static std::vector<K> getKeysList(const Map<K, V>& d)
    {
        return getKeys(d);
    }
    template <class K, class V>
    static std::vector<V> getValuesList(const Map<K, V>& d)
    {
        return getValues(d);
    }
    // A map of its own with the same entries.
    template <class K, class V>
    static Map<K, V> copy(const Map<K, V>& d)
    {
        return d;
    }
    // A key that d already has gets the new value: {a: 1, b: 2} with the entries {b: 3, c: 4}
    // becomes {a: 1, b: 3, c: 4}.
    template <class K, class V>
    static void addEntriesFromDictionary(Map<K, V>& d, const Map<K, V>& entries)
    {
        // A map added to itself would stay the same anyway; leaving early avoids writing to the
        // map that is being walked.
        if (&d == &entries)
            return;
        for (const auto& [key, value] : entries)
            d[key] = value;
    }
    // Without the keys that the filter has.
    template <class K, class V, class W>
    static Map<K, V>& filterBy(Map<K, V>& d, const Map<K, W>& filter)
    {
        // Only the keys of the filter matter, so its values may be of another type: {a: 1, b: 2}
        // filtered by {b: "x"} keeps just a.
        for (const auto& entry : filter)
            d.Remove(entry.first);
        // This is d itself and not a copy; use copy first if the full map is still needed.
        return d;
    }

private:
    // A value that isn't a map has no keys. The view is turned into a string explicitly, as that
    // conversion isn't implicit.
    static bool Has(const Value& d, Text key)
    {
        const auto* map = d.Find<Engine::ValueMap>();
        return map && map->Has(std::string(key));
    }
    // Instantiated in the source file for int, float, double and std::string, as is ListsOf;
    // another type compiles here but doesn't link.
    template <class T>
    static std::vector<T> ListOf(const Value& list);
    template <class T>
    static std::vector<std::vector<T>> ListsOf(const Value& lists);
    // Instantiated for int and float only.
    template <class T>
    static Map<int, T> NumberedOf(const Value& map);
};

}
