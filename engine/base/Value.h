#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Ref.h"

#include <any>
#include <cstdint>
#include <memory>
#include <string>
#include <typeindex>
#include <variant>
#include <vector>

namespace Engine {

class Value;
using ValueList = std::vector<Value>;
using ValueMap = OrderedMap<std::string, Value>;

// Whatever one part of the game hands to another without a common record: a form's user data, the payload of an event,
// an entry of a decoded document. Type tests are exact: an enumeration is no int, an int no float. Lists and maps are
// shared by copies, never copied.
//
//     OpenUIForm(UIFormId::Reward, rewards);                    // any record, list or pointer
//     const int id = userData.As<int>();                        // throws on anything else
//     if (auto* photo = userData.Find<QelPhotoData*>()) …       // null on anything else
class Value
{
public:
    // What is made all the time is made in one place: a variant of so many kinds is costly to compile everywhere.
    Value();
    Value(std::nullptr_t) : Value() {}
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();
    Value(bool value);
    Value(std::int32_t value);
    Value(std::int64_t value);
    Value(float value);
    Value(double value);
    Value(const char* text);
    Value(std::string text);
    Value(ValueList list);
    Value(ValueMap map);
    template <class T>
    requires(!std::is_same_v<std::remove_cvref_t<T>, Value> && std::is_copy_constructible_v<std::decay_t<T>>)
        Value(T&& value)
        : Value()
    {
        Set<std::decay_t<T>>(std::forward<T>(value));
    }

    bool IsNone() const;
    explicit operator bool() const = delete; // ask IsNone() or ToBool()

    template <class T>
    bool Is() const
    {
        return Find<T>() != nullptr;
    }

    // A pointer into the value, null where it holds anything else.
    template <class T>
    const T* Find() const;

    // For callers that know what they were given.
    template <class T>
    T As() const
    {
        if (const T* value = Find<T>())
            return *value;
        throw std::invalid_argument("the value is " + Describe() + ", not what was asked for");
    }

    // Converting reads. A text must be a number in full, a fraction rounds half to even, an enumeration gives its
    // number; what has no such meaning or doesn't fit throws.
    bool ToBool() const;
    std::int32_t ToInt() const;
    std::int64_t ToLong() const;
    float ToFloat() const { return float(ToDouble()); }
    double ToDouble() const;
    // Numbers in their shortest form, flags as "True" and "False", enumerations by name.
    std::string ToText() const;

    // Reads a member of a map or an element of a list; none where there is no such thing.
    const Value& operator[](std::string_view key) const;
    const Value& operator[](std::size_t index) const;

    // The kind of content in a word, for messages.
    std::string Describe() const;

private:
    struct Enumeration
    {
        std::type_index type;
        std::int64_t number;
        std::span<const EnumName> names;
        std::any value;
    };
    struct Thing // an Object by weak reference, kept under the pointer type that asks for it
    {
        Ref<Object> object;
        mutable std::any pointer;
    };

    using Data =
        std::variant<std::monostate, bool, char, std::int8_t, std::uint8_t, std::int16_t, std::uint16_t, std::int32_t,
                     std::uint32_t, std::int64_t, std::uint64_t, float, double, std::string, Vec2, Vec3, Vec4, Rect,
                     Color, std::shared_ptr<ValueList>, std::shared_ptr<ValueMap>, Enumeration, Thing, std::any>;

    template <class T, class Variant>
    struct IsIn;
    template <class T, class... Types>
    struct IsIn<T, std::variant<Types...>> : std::bool_constant<(std::is_same_v<T, Types> || ...)>
    {
    };
    template <class T>
    static constexpr bool IsObjectPointer = std::is_pointer_v<T>&& std::is_base_of_v<Object, std::remove_pointer_t<T>>;

    void Hold(Enumeration value);
    void Hold(Thing value);
    void Hold(std::any value);
    template <class T, class U>
    void Set(U&& value)
    {
        if constexpr (std::is_enum_v<T>)
            Hold(Enumeration{typeid(T), std::int64_t(value), NamesOf<T>(), std::any(value)});
        else if constexpr (IsObjectPointer<T>) {
            if (value)
                Hold(Thing{const_cast<std::remove_const_t<std::remove_pointer_t<T>>*>(value), {}});
        } else if constexpr (std::is_pointer_v<T>) {
            if (value)
                Hold(std::any(std::forward<U>(value)));
        } else if constexpr (IsIn<T, Data>::value)
            mData = T(std::forward<U>(value));
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            *this = std::string(std::string_view(value));
        else
            Hold(std::any(std::forward<U>(value)));
    }

    Data mData;
};

template <class T>
const T* Value::Find() const
{
    if constexpr (std::is_enum_v<T>) {
        const auto* entry = std::get_if<Enumeration>(&mData);
        return entry && entry->type == typeid(T) ? std::any_cast<T>(&entry->value) : nullptr;
    } else if constexpr (std::is_same_v<T, ValueList> || std::is_same_v<T, ValueMap>) {
        const auto* entry = std::get_if<std::shared_ptr<T>>(&mData);
        return entry ? entry->get() : nullptr;
    } else if constexpr (IsObjectPointer<T>) {
        const auto* entry = std::get_if<Thing>(&mData);
        T object = entry ? dynamic_cast<T>(entry->object.Get()) : nullptr;
        if (!object)
            return nullptr;
        entry->pointer = object;
        return std::any_cast<T>(&entry->pointer);
    } else if constexpr (IsIn<T, Data>::value && !std::is_same_v<T, std::any>) {
        return std::get_if<T>(&mData);
    } else {
        const auto* entry = std::get_if<std::any>(&mData);
        return entry ? std::any_cast<T>(entry) : nullptr;
    }
}

}
