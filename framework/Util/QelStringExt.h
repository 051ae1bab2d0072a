#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/base/Strings.h"
#include "engine/base/Value.h"

namespace Qel {

// Small operations on texts.
class QelStringExt
{
public:
    static bool IsNullOrEmpty(std::string_view target) { return target.empty(); }
    // "\n" and "\u3000", written out in a table, as the line feed and the wide blank that they mean.
    static std::string ToWrap(std::string_view target) { return Engine::Replace(std::string(target), "\\n", "\n"); }
    static std::string ToBlank(std::string_view target)
    {
        return Engine::Replace(std::string(target), "\\u3000", "\u3000");
    }
    static std::string RemoveWhitespace(std::string_view target);
    static std::vector<int> AllIndexOf(std::string_view target, char value);

    // The pieces of a separated text, empty ones too; a piece that is no such number throws.
    template <class T>
    static std::vector<T> ToArray(std::string_view target, char separator)
    {
        std::vector<T> pieces;
        for (const std::string& piece : Engine::Split(target, separator))
            pieces.push_back(To<T>(piece));
        return pieces;
    }
    // Each piece with its place, counted from 1; one that stands twice throws.
    template <class T>
    static Engine::OrderedMap<T, int> ToDictionary(std::string_view target, char separator)
    {
        Engine::OrderedMap<T, int> places;
        for (const T& piece : ToArray<T>(target, separator)) {
            if (places.Has(piece))
                throw std::invalid_argument("\"" + std::string(target) + "\" has a piece twice");
            places[piece] = int(places.Count()) + 1;
        }
        return places;
    }

    template <class T>
    static T To(const std::string& text)
    {
        const Engine::Value value(text);
        if constexpr (std::is_same_v<T, std::string>)
            return text;
        else if constexpr (std::is_same_v<T, bool>)
            return value.ToBool();
        else if constexpr (std::is_floating_point_v<T>)
            return T(value.ToDouble());
        else if constexpr (std::is_same_v<T, std::int64_t>)
            return value.ToLong();
        else
            return T(value.ToInt());
    }
};

}
