#pragma once

#include "framework/Util/QelObjectConvert.h"

#include <stdexcept>

namespace Qel {

// Reads lists, mostly those of a decoded JSON text. A missing list, or a place behind its end, gives the zero of the
// kind; a negative place throws.
class QelListConvert
{
public:
    using Value = Engine::Value;
    using Convert = QelObjectConvert;

    static const Value& objectValue(const Value& list, int index)
    {
        if (index < 0)
            throw std::out_of_range("lists begin at 0");
        return list[std::size_t(index)];
    }
    static int intValue(const Value& list, int index) { return Convert::toInt(objectValue(list, index)); }
    static float floatValue(const Value& list, int index) { return Convert::toFloat(objectValue(list, index)); }
    static bool boolValue(const Value& list, int index) { return Convert::toBool(objectValue(list, index)); }
    static std::string stringValue(const Value& list, int index) { return Convert::toString(objectValue(list, index)); }
    static Engine::Vec2 vector2Value(const Value& list, int index)
    {
        return Convert::toVector2(objectValue(list, index));
    }
    static Engine::Vec3 vector3Value(const Value& list, int index)
    {
        return Convert::toVector3(objectValue(list, index));
    }
    static Engine::Vec4 vector4Value(const Value& list, int index)
    {
        return Convert::toVector4(objectValue(list, index));
    }
    static Engine::Rect rectValue(const Value& list, int index) { return Convert::toRect(objectValue(list, index)); }
    static Value dictionaryValue(const Value& list, int index)
    {
        return Convert::toDictionary(objectValue(list, index));
    }
    static Value listValue(const Value& list, int index) { return Convert::toList(objectValue(list, index)); }

    template <class B>
    static auto dictionaryValue(const Value& list, int index)
    {
        return Convert::toDictionary<B>(objectValue(list, index));
    }
    template <class B>
    static auto listValue(const Value& list, int index)
    {
        return Convert::toList<B>(objectValue(list, index));
    }

    // A list of its own with the same elements.
    template <class T>
    static std::vector<T> copy(const std::vector<T>& list)
    {
        return list;
    }
    static bool isEmpty(const Value& list)
    {
        return !list.Is<Engine::ValueList>() || list.Find<Engine::ValueList>()->empty();
    }
    static int indexOfInt(const Value& list, int number); // -1 when it isn't there
    // Joins two lists of maps place by place: the second one's members go into the first one's maps.
    static Value addList(const Value& list, const Value& other);
};

}
