/*
 * Helpers for UTF-8 text: splitting and joining, trimming, replacing, changing case and measuring.
 * What deals with whole characters rests on NextCharacter, which takes one character off the front
 * of a view and always moves on by at least one byte, so loops over it end on damaged text too.
 * Trim and CutToUtf16 answer views into the text they were given, which must outlive them.
 */
#include "engine/base/Strings.h"

#include <algorithm>

namespace Engine {

std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    for (;;) {
        const std::size_t end = text.find(separator);
        // There is always at least one piece: "a,,b" gives "a", "" and "b", and an empty text
        // gives one empty piece.
        pieces.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return pieces;
        text.remove_prefix(end + 1);
    }
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator)
{
    std::string text;
    for (const std::string& piece : pieces) {
        // The address tells the first piece apart, so empty pieces still get their separator.
        if (&piece != pieces.data())
            text += separator;
        text += piece;
    }
    return text;
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view White = " \t\r\n\v\f";
    const std::size_t begin = text.find_first_not_of(White);
    return begin == std::string_view::npos ? std::string_view()
                                           : text.substr(begin, text.find_last_not_of(White) - begin + 1);
}

std::string Replace(std::string text, std::string_view what, std::string_view with)
{
    // An empty text is found at every place, and the loop would never end.
    if (what.empty())
        return text;
    // The search goes on behind what was put in, so replacing "a" with "aa" ends as well.
    for (std::size_t place = text.find(what); place != std::string::npos; place = text.find(what, place + with.size()))
        text.replace(place, what.size(), with);
    return text;
}

std::string ToLower(std::string_view text)
{
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? char(c + ('a' - 'A')) : c; });
    return result;
}

std::string ToUpper(std::string_view text)
{
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(),
                   [](char c) { return c >= 'a' && c <= 'z' ? char(c - ('a' - 'A')) : c; });
    return result;
}

// Lines count from 1, and a negative place counts as the beginning. A place beyond the end makes
// substr throw.
std::size_t LineAt(std::string_view text, std::ptrdiff_t place)
{
    const std::string_view before = text.substr(0, std::size_t(std::max<std::ptrdiff_t>(place, 0)));
    return 1 + std::size_t(std::count(before.begin(), before.end(), '\n'));
}

// The text must not be empty. A damaged sequence costs one byte and reads as 0xFFFD, so the byte
// after it gets its own chance: 0xE2 followed by "A" gives 0xFFFD, then "A".
char32_t NextCharacter(std::string_view& text)
{
    const auto byte = [&text](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned first = byte(0);
    // The first byte tells the length. 0xC0 and 0xC1 could only begin needlessly long forms, and
    // from 0xF5 on the result would exceed 0x10FFFF.
    const std::size_t length = first < 0x80                    ? 1
                               : first >= 0xC2 && first < 0xE0 ? 2
                               : first >= 0xE0 && first < 0xF0 ? 3
                               : first >= 0xF0 && first < 0xF5 ? 4
                                                               : 0;
    // The mask keeps the payload of the first byte, and each further byte adds six bits: 0xC3 0xA9
    // gives 3, then 3 << 6 | 0x29, which is 0xE9.
    char32_t character = length == 1 ? first : first & (0x7Fu >> length);
    bool isWhole = length > 0 && length <= text.size();
    for (std::size_t i = 1; isWhole && i < length; ++i) {
        isWhole = (byte(i) & 0xC0) == 0x80;
        character = character << 6 | (byte(i) & 0x3Fu);
    }
    // Refuses characters spelled with more bytes than they need, and below it the surrogates,
    // which UTF-8 doesn't allow.
    const bool isTooLong = (length == 3 && character < 0x800) || (length == 4 && character < 0x10000);
    const bool isNoCharacter = character > 0x10FFFF || (character >= 0xD800 && character < 0xE000);
    if (!isWhole || isTooLong || isNoCharacter) {
        text.remove_prefix(1);
        return 0xFFFD;
    }
    text.remove_prefix(length);
    return character;
}

// The reverse of NextCharacter: 0xE9 becomes 0xC3 0xA9. The range isn't checked, so `c` must be a
// valid character.
void AppendCharacter(std::string& text, char32_t c)
{
    if (c < 0x80) {
        text += char(c);
    } else if (c < 0x800) {
        text += {char(0xC0 | c >> 6), char(0x80 | (c & 0x3F))};
    } else if (c < 0x10000) {
        text += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 0x3F)), char(0x80 | (c & 0x3F))};
    } else {
        text += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 0x3F)), char(0x80 | (c >> 6 & 0x3F)),
                 char(0x80 | (c & 0x3F))};
    }
}

std::size_t CharacterCount(std::string_view text)
{
    std::size_t count = 0;
    for (; !text.empty(); NextCharacter(text))
        ++count;
    return count;
}

std::size_t Utf16Length(std::string_view text)
{
    std::size_t units = 0;
    // UTF-16 needs a pair of units from 0x10000 on.
    while (!text.empty())
        units += NextCharacter(text) >= 0x10000 ? 2 : 1;
    return units;
}

// Answers the longest beginning that fits without splitting a character: "a" and a character above
// 0xFFFF, cut to 2 units, leave just "a", as 1 unit is left and 2 are needed.
std::string_view CutToUtf16(std::string_view text, std::size_t units)
{
    std::string_view rest = text;
    while (!rest.empty()) {
        // Reads ahead on a copy, so that `rest` still begins with the character that didn't fit.
        std::string_view after = rest;
        const std::size_t wide = NextCharacter(after) >= 0x10000 ? 2 : 1;
        if (wide > units)
            break;
        units -= wide;
        rest = after;
    }
    return text.substr(0, text.size() - rest.size());
}

}
