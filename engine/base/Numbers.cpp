/*
 * Reads numbers and flags out of text and brings doubles into the range of a 32-bit integer. The
 * four number readers share the template Parse, which first tidies the text as the style allows
 * and then demands that from_chars uses it up to the last character. Both rounding functions drop
 * the fraction while still in double and leave the range to Saturated.
 */
#include "engine/base/Numbers.h"

#include "engine/base/Strings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace Engine {

namespace {

bool Allows(NumberStyle style, NumberStyle what)
{
    return (std::uint8_t(style) & std::uint8_t(what)) != 0;
}

// Reads digits without group commas; most numbers have none, and then nothing is copied.
template <class T>
std::optional<T> Parse(std::string_view text, NumberStyle style)
{
    text = Trim(text);
    std::string ungrouped;
    if (Allows(style, NumberStyle::Groups) && text.find(',') != std::string_view::npos) {
        ungrouped = text;
        // Commas go only before the point: "1,250.5" becomes "1250.5", while "1.2,5" keeps its
        // comma and is refused below.
        const std::size_t point = std::min(ungrouped.find('.'), ungrouped.size());
        ungrouped.erase(std::remove(ungrouped.begin(), ungrouped.begin() + std::ptrdiff_t(point), ','),
                        ungrouped.begin() + std::ptrdiff_t(point));
        text = ungrouped;
    }
    if constexpr (std::is_integral_v<T>) {
        // In "3.0" the last character other than 0 is the point at 1, so "3" remains; in "3.5" it
        // is the 5 and the text is refused later. Without a point, "000" finds npos on both sides
        // and substr keeps it whole.
        const std::size_t point = text.find('.');
        if (Allows(style, NumberStyle::Groups) && point != 0 && text.find_last_not_of('0') == point)
            text = text.substr(0, point); // "3.0" is a whole number too
    }
    // from_chars takes no plus sign, so one is dropped here. "+-5" keeps its plus and thus fails
    // instead of reading as -5.
    if (text.starts_with('+') && text.size() > 1 && text[1] != '-')
        text.remove_prefix(1);
    T number{};
    std::from_chars_result result{};
    if constexpr (std::is_floating_point_v<T>) {
        const auto format =
            Allows(style, NumberStyle::Exponent) ? std::chars_format::general : std::chars_format::fixed;
        result = std::from_chars(text.data(), text.data() + text.size(), number, format);
    } else {
        result = std::from_chars(text.data(), text.data() + text.size(), number);
    }
    // Also catches what from_chars left unread, such as the "px" of "12px", and numbers out of
    // range.
    if (result.ec != std::errc() || result.ptr != text.data() + text.size())
        return std::nullopt;
    if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(number)) // "nan" and "inf" would spread through every sum
            return std::nullopt;
    }
    return number;
}

std::int32_t Saturated(double number)
{
    // Both limits are exact in a double, so the cast after the clamp can't overflow; NaN has to be
    // caught first, as clamp would let it through.
    constexpr double Low = std::numeric_limits<std::int32_t>::min(), High = std::numeric_limits<std::int32_t>::max();
    return std::isnan(number) ? 0 : std::int32_t(std::clamp(number, Low, High));
}

}

std::optional<std::int32_t> ParseInt(std::string_view text, NumberStyle style)
{
    return Parse<std::int32_t>(text, style);
}

std::optional<std::int64_t> ParseLong(std::string_view text, NumberStyle style)
{
    return Parse<std::int64_t>(text, style);
}

std::optional<float> ParseFloat(std::string_view text, NumberStyle style)
{
    return Parse<float>(text, style);
}

std::optional<double> ParseDouble(std::string_view text, NumberStyle style)
{
    return Parse<double>(text, style);
}

std::optional<bool> ParseBool(std::string_view text)
{
    const std::string word = ToLower(Trim(text));
    if (word == "true")
        return true;
    if (word == "false")
        return false;
    return std::nullopt;
}

std::int32_t RoundToInt(double number)
{
    // nearbyint follows the current rounding mode, by default to even: 2.5 gives 2 and 3.5 gives
    // 4.
    return Saturated(std::nearbyint(number));
}

std::int32_t TruncateToInt(double number)
{
    return Saturated(std::trunc(number));
}

}
