#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

namespace Engine {

struct EnumName
{
    std::string_view name;
    std::int64_t number;
};

// The members of an enumeration by name, for layouts, tables and texts. Declared once, beside the enumeration and in
// its namespace:
//
//     enum class Align { Left, Center, Right };
//     ENUM_NAMES(Align, Left, Center, Right)
template <class E>
std::span<const EnumName> NamesOf()
{
    if constexpr (requires { EnumNamesOf(static_cast<E*>(nullptr)); })
        return EnumNamesOf(static_cast<E*>(nullptr));
    else
        return {};
}

// Empty for a number that has no name.
inline std::string_view NameOf(std::span<const EnumName> names, std::int64_t number)
{
    for (const EnumName& entry : names) {
        if (entry.number == number)
            return entry.name;
    }
    return {};
}
template <class E>
requires std::is_enum_v<E> std::string_view NameOf(E value)
{
    return NameOf(NamesOf<E>(), std::int64_t(value));
}

// None of them: null.
inline const EnumName* FindEnum(std::span<const EnumName> names, std::string_view name)
{
    for (const EnumName& entry : names) {
        if (entry.name == name)
            return &entry;
    }
    return nullptr;
}

}

// Walks a list of names in a macro: FOR_EACH(M, (a, b)) gives M(a) M(b).
#define LUMARA_PARENS ()
#define LUMARA_EXPAND(...) LUMARA_EXPAND3(LUMARA_EXPAND3(LUMARA_EXPAND3(LUMARA_EXPAND3(__VA_ARGS__))))
#define LUMARA_EXPAND3(...) LUMARA_EXPAND2(LUMARA_EXPAND2(LUMARA_EXPAND2(LUMARA_EXPAND2(__VA_ARGS__))))
#define LUMARA_EXPAND2(...) LUMARA_EXPAND1(LUMARA_EXPAND1(LUMARA_EXPAND1(LUMARA_EXPAND1(__VA_ARGS__))))
#define LUMARA_EXPAND1(...) __VA_ARGS__
#define LUMARA_FOR_EACH(macro, type, ...) __VA_OPT__(LUMARA_EXPAND(LUMARA_FOR_ONE(macro, type, __VA_ARGS__)))
#define LUMARA_FOR_ONE(macro, type, first, ...)                                                                        \
    macro(type, first) __VA_OPT__(LUMARA_FOR_MORE LUMARA_PARENS(macro, type, __VA_ARGS__))
#define LUMARA_FOR_MORE() LUMARA_FOR_ONE

#define LUMARA_ENUM_NAME(type, member) ::Engine::EnumName{#member, std::int64_t(type::member)},
#define ENUM_NAMES(type, ...)                                                                                          \
    inline std::span<const ::Engine::EnumName> EnumNamesOf(type*)                                                      \
    {                                                                                                                  \
        static const ::Engine::EnumName names[] = {LUMARA_FOR_EACH(LUMARA_ENUM_NAME, type, __VA_ARGS__)};              \
        return names;                                                                                                  \
    }
