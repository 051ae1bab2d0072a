#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// A value to put into a text.
class FormatArg
{
public:
    FormatArg(bool value) : mData(value) {}
    FormatArg(char) = delete; // would be written as its number
    template <std::integral T>
    FormatArg(T value) : mData(Widened(value))
    {
    }
    FormatArg(float value) : mData(value) {}
    FormatArg(double value) : mData(value) {}
    FormatArg(const char* text) : mData(std::string_view(text)) {}
    FormatArg(std::string_view text) : mData(text) {}
    FormatArg(const std::string& text) : mData(std::string_view(text)) {}

    // Without a format, numbers are written as briefly as they can be read back. False for a format that doesn't fit.
    bool AppendTo(std::string& text, std::string_view format) const;

private:
    template <std::integral T>
    static auto Widened(T value)
    {
        if constexpr (std::unsigned_integral<T>)
            return std::uint64_t(value);
        else if constexpr (sizeof(T) <= sizeof(std::int32_t))
            return std::int32_t(value); // apart from the wide ones, as -1 has eight hexadecimal digits here
        else
            return std::int64_t(value);
    }

    std::variant<bool, std::int32_t, std::int64_t, std::uint64_t, float, double, std::string_view> mData;
};

// Puts the arguments where {0}, {1}… stand; "{{" is a brace. After the number may follow a width to fill with blanks
// ({0,5}, {0,-5} for the left side) and a format: D2 digits, F1 decimals, N0 groups of thousands, X8 hexadecimal. None
// for a placeholder that is broken or has no argument.
std::optional<std::string> TryFormat(std::string_view pattern, std::span<const FormatArg> arguments);

// The same for patterns that the program itself contains; a bad one throws.
std::string Format(std::string_view pattern, std::initializer_list<FormatArg> arguments);
template <class... A>
std::string Format(std::string_view pattern, const A&... arguments)
{
    return Format(pattern, {FormatArg(arguments)...});
}

}
