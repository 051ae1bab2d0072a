#pragma once

#include "engine/base/Value.h"

namespace Qel {

// Reads loosely typed values, mostly those of a decoded JSON text. Only a missing value gives the default; one that
// can't be converted throws, and a list or map of another kind is none.
class QelObjectConvert
{
public:
    using Value = Engine::Value;

    static bool toBool(const Value& obj, bool otherwise = false) { return obj.IsNone() ? otherwise : obj.ToBool(); }
    static int toInt(const Value& obj, int otherwise = 0) { return obj.IsNone() ? otherwise : obj.ToInt(); }
    static std::int64_t toLong(const Value& obj, std::int64_t otherwise = 0)
    {
        return obj.IsNone() ? otherwise : obj.ToLong();
    }
    static float toFloat(const Value& obj, float otherwise = 0) { return obj.IsNone() ? otherwise : obj.ToFloat(); }
    static double toDouble(const Value& obj, double otherwise = 0) { return obj.IsNone() ? otherwise : obj.ToDouble(); }
    static std::string toString(const Value& obj, std::string otherwise = {})
    {
        return obj.IsNone() ? std::move(otherwise) : obj.ToText();
    }

    static Engine::Vec2 toVector2(const Value& obj, Engine::Vec2 otherwise = {}) { return As(obj, otherwise); }
    static Engine::Vec3 toVector3(const Value& obj, Engine::Vec3 otherwise = {}) { return As(obj, otherwise); }
    static Engine::Vec4 toVector4(const Value& obj, Engine::Vec4 otherwise = {}) { return As(obj, otherwise); }
    static Engine::Rect toRect(const Value& obj, Engine::Rect otherwise = {}) { return As(obj, otherwise); }

    // The very map or list, shared and not copied.
    static Value toDictionary(const Value& obj, const Value& otherwise = {})
    {
        return Only<Engine::ValueMap>(obj, otherwise);
    }
    static Value toList(const Value& obj, const Value& otherwise = {})
    {
        return Only<Engine::ValueList>(obj, otherwise);
    }
    // Lists and maps of one kind of content, where they lie.
    template <class T>
    static const Engine::OrderedMap<std::string, T>*
    toDictionary(const Value& obj, const Engine::OrderedMap<std::string, T>* otherwise = nullptr)
    {
        return obj.IsNone() ? otherwise : obj.Find<Engine::OrderedMap<std::string, T>>();
    }
    template <class T>
    static const std::vector<T>* toList(const Value& obj, const std::vector<T>* otherwise = nullptr)
    {
        return obj.IsNone() ? otherwise : obj.Find<std::vector<T>>();
    }
    // A list as it is, anything else as the one element of a new list.
    static Value toObjectList(const Value& obj, const Value& otherwise = {});

    // Puts b into a, in depth: members of maps by key, elements of lists by place. Anything else in a becomes b.
    static void replaceValue(Value& a, const Value& b);

    template <class T>
    static void Swap(T& a, T& b)
    {
        std::swap(a, b);
    }

    // The list or map that all copies of a value share, to change it for all of them; none for any other kind.
    template <class T>
    static T* Shared(const Value& obj)
    {
        return const_cast<T*>(obj.Find<T>());
    }

    // Missing, or an object that was destroyed.
    static bool isNull(const Value& obj) { return obj.IsNone(); }

private:
    template <class T>
    static T As(const Value& obj, const T& otherwise)
    {
        return obj.IsNone() ? otherwise : obj.As<T>();
    }
    template <class T>
    static Value Only(const Value& obj, const Value& otherwise)
    {
        if (obj.IsNone())
            return otherwise;
        return obj.Is<T>() ? obj : Value();
    }
};

}
