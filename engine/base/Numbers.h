#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace Engine {

// What a reader of numbers lets pass besides digits and a sign. White space around the number is always fine, and a
// point is the decimal point whatever the desktop's language.
enum class NumberStyle : std::uint8_t
{
    Plain = 0,
    Groups = 1,   // "1,250", and "3.0" for an integer
    Exponent = 2, // "2e3"
    Any = 3,
};

// None for a text that is anything but one number of that kind, in its range.
std::optional<std::int32_t> ParseInt(std::string_view text, NumberStyle style = NumberStyle::Plain);
std::optional<std::int64_t> ParseLong(std::string_view text, NumberStyle style = NumberStyle::Plain);
std::optional<float> ParseFloat(std::string_view text, NumberStyle style = NumberStyle::Any);
std::optional<double> ParseDouble(std::string_view text, NumberStyle style = NumberStyle::Any);
std::optional<bool> ParseBool(std::string_view text); // "true" and "false" in any case

// Halves go to the even neighbour; what doesn't fit becomes the nearest number that does.
std::int32_t RoundToInt(double number);
// Cuts the fraction off, in the same way.
std::int32_t TruncateToInt(double number);

}
