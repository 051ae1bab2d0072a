/*
 * Turns numbers, flags and texts into strings and puts them into a pattern. TryFormat walks the
 * pattern once: plain stretches are copied, what stands between two braces goes to ReadPlace, and
 * Fill appends the argument through FormatArg::AppendTo and pads it. Numbers pass through
 * Formatted, which picks a helper by the letter of the format. A format or placeholder that
 * doesn't fit travels back up as an empty optional or as false; Format turns that into an
 * exception.
 */
#include "engine/base/Format.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Engine {

namespace {

// The sign doesn't count for the width.
template <class T>
std::string Digits(T number, int width)
{
    std::string digits = std::to_string(number);
    const std::size_t sign = digits.starts_with('-') ? 1 : 0;
    // The comparison is signed, so that a width of -1, for none given, adds nothing. -5 with width
    // 3 has one digit and gets two zeros behind its sign: "-005".
    if (int(digits.size() - sign) < width)
        digits.insert(sign, std::size_t(width) + sign - digits.size(), '0');
    return digits;
}

std::string Hexadecimal(std::uint64_t number, int width, bool isUpper)
{
    // 64 bits make at most 16 hexadecimal digits, so to_chars can't run out of room.
    char buffer[17];
    std::string digits(buffer, std::to_chars(buffer, buffer + 17, number, 16).ptr);
    if (isUpper) {
        // to_chars writes small letters, 32 above the capitals; the digits 0 to 9 lie below 'a'
        // and stay.
        for (char& c : digits)
            c = c >= 'a' ? char(c - 32) : c;
    }
    if (int(digits.size()) < width)
        digits.insert(0, std::size_t(width) - digits.size(), '0');
    return digits;
}

// Halves are rounded away from zero, as people expect of prices.
std::string Fixed(double number, int decimals)
{
    if (!std::isfinite(number))
        return std::isnan(number) ? "NaN" : number < 0 ? "-Infinity" : "Infinity";
    const double scale = std::pow(10.0, decimals);
    const double scaled = std::abs(number) * scale;
    // The last summand lifts products that came out a hair below a half: 1.005 * 100 is
    // 100.49999999999999, and without it the result would be 1.00, not 1.01. From 1e15 on it would
    // itself add a whole unit, so larger numbers go to to_chars as they are.
    if (scaled < 1e15)
        number = std::copysign(std::floor(scaled + 0.5 + scaled * 1e-15) / scale, number);
    char buffer[420]; // a sign, 309 digits, a point and 99 decimals
    std::string digits(buffer, std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed, decimals).ptr);
    // -0.001 with two decimals comes out as "-0.00"; a zero loses its sign.
    const bool isZero = digits.find_first_of("123456789") == std::string::npos;
    return isZero && digits.starts_with('-') ? digits.substr(1) : digits;
}

std::string Grouped(std::string digits)
{
    const std::size_t begin = digits.starts_with('-') ? 1 : 0;
    // Goes from the point, or the end, to the left, so an insertion doesn't shift the digits still
    // to be grouped: "1234567.50" gets commas at 4 and then at 1. Starting from `begin` keeps
    // "-123" from becoming "-,123".
    for (std::size_t place = std::min(digits.find('.'), digits.size()); place > begin + 3;)
        digits.insert(place -= 3, 1, ',');
    return digits;
}

// 1.005f as a double is a little less than 1.005 and would be rounded the wrong way: it counts as it is written.
double AsWritten(float number)
{
    // to_chars gives the shortest digits that lead back to the same float, here "1.005"; read as a
    // double they give the double nearest to 1.005.
    char buffer[32];
    double written = number;
    std::from_chars(buffer, std::to_chars(buffer, buffer + 32, number).ptr, written);
    return written;
}
template <class T>
double AsWritten(T number)
{
    return double(number);
}

template <class T>
std::string Shortest(T number)
{
    if (!std::isfinite(number))
        return Fixed(double(number), 0);
    char buffer[400];
    // Adding zero turns -0 into 0. It has to be a zero of type T: a double would widen the float,
    // and 0.1f would show digits beyond "0.1".
    return std::string(buffer, std::to_chars(buffer, buffer + 400, number + T(0), std::chars_format::fixed).ptr);
}

template <class T>
std::string Plain(T number)
{
    if constexpr (std::is_floating_point_v<T>)
        return Shortest(number);
    else
        return std::to_string(number);
}

// None for a format that doesn't fit.
template <class T>
std::optional<std::string> Formatted(T number, std::string_view format)
{
    if (format.empty())
        return Plain(number);
    const std::string_view count = format.substr(1);
    // At most two digits may follow the letter, which bounds the decimals to the 99 that the
    // buffer in Fixed has room for.
    if (count.size() > 2 || count.find_first_not_of("0123456789") != std::string_view::npos)
        return std::nullopt;
    // A count that can't be read becomes -1: F and N then take two decimals, D and X don't pad.
    const int digits = ParseInt(count).value_or(-1), decimals = digits < 0 ? 2 : digits;
    const char kind = ToUpper(format.substr(0, 1))[0];
    if (kind == 'F')
        return Fixed(AsWritten(number), decimals);
    if (kind == 'N')
        return Grouped(Fixed(AsWritten(number), decimals));
    if constexpr (std::is_integral_v<T>) {
        if (kind == 'D')
            return Digits(number, digits);
        // Made unsigned at its own width before it is widened to 64 bits: an Int32 of -1 gives 8
        // digits, not 16. The case of the letter decides that of the digits.
        if (kind == 'X')
            return Hexadecimal(std::make_unsigned_t<T>(number), digits, format[0] == 'X');
    }
    return std::nullopt;
}

// What stands between two braces: "0", "0,5", "0:F1", "0,-5:F1".
struct Place
{
    std::size_t index;
    int columns; // to fill with blanks, on the right side when negative
    // A view into the pattern, which has to outlive it.
    std::string_view format;
};

// None for a broken one.
std::optional<Place> ReadPlace(std::string_view text)
{
    // The format is cut off first, so a comma behind the colon belongs to it. "0,-5:F1" gives the
    // format "F1", then index 0 and columns -5. Without a colon, std::min keeps both cuts in range
    // and the format is empty.
    const std::size_t colon = std::min(text.find(':'), text.size());
    const std::string_view format = text.substr(std::min(colon + 1, text.size()));
    text = text.substr(0, colon);
    const std::size_t comma = text.find(',');
    const auto index = ParseInt(text.substr(0, comma));
    const auto columns = comma == std::string_view::npos ? 0 : ParseInt(text.substr(comma + 1));
    if (!index || *index < 0 || !columns || *columns < -999 || *columns > 999)
        return std::nullopt;
    return Place{std::size_t(*index), *columns, format};
}

// Appends first and measures afterwards, in characters rather than bytes. "ab" in 5 columns gets
// three blanks in front, in -5 columns three behind; a longer text isn't cut.
bool Fill(const Place& place, const FormatArg& argument, std::string& text)
{
    const std::size_t begin = text.size();
    if (!argument.AppendTo(text, place.format))
        return false;
    const std::size_t wanted = std::size_t(std::abs(place.columns));
    const std::size_t written = wanted == 0 ? 0 : CharacterCount(std::string_view(text).substr(begin));
    if (written < wanted)
        text.insert(place.columns > 0 ? begin : text.size(), wanted - written, ' ');
    return true;
}

}

bool FormatArg::AppendTo(std::string& text, std::string_view format) const
{
    return std::visit(
        [&](const auto& value) {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, bool>) {
                text += value ? "True" : "False";
            } else if constexpr (std::is_same_v<T, std::string_view>) {
                text += value;
            } else {
                // Flags and texts ignore their format, but a number with one that doesn't fit adds
                // nothing and reports false.
                const auto number = Formatted(value, format);
                text += number.value_or("");
                return number.has_value();
            }
            return true;
        },
        mData);
}

std::optional<std::string> TryFormat(std::string_view pattern, std::span<const FormatArg> arguments)
{
    std::string text;
    while (!pattern.empty()) {
        const std::size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty())
            break;
        // Has to come before the search for a placeholder, or "{{" would be taken for the start of
        // one. "}}" gives one brace in the same way.
        if (pattern.size() > 1 && pattern[1] == pattern[0]) {
            text += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        const std::size_t end = pattern.find('}');
        // A closing brace without an opening one, or the reverse.
        if (pattern[0] == '}' || end == std::string_view::npos)
            return std::nullopt;
        // In "{0:F1} m" the end is at 5, and the 4 characters between the braces, "0:F1", are
        // handed on.
        const auto place = ReadPlace(pattern.substr(1, end - 1));
        if (!place || place->index >= arguments.size() || !Fill(*place, arguments[place->index], text))
            return std::nullopt;
        pattern.remove_prefix(end + 1);
    }
    return text;
}

std::string Format(std::string_view pattern, std::initializer_list<FormatArg> arguments)
{
    if (auto text = TryFormat(pattern, {arguments.begin(), arguments.size()}))
        return std::move(*text);
    throw std::invalid_argument("bad placeholder in \"" + std::string(pattern) + "\"");
}

}
