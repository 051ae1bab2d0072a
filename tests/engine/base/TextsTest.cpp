#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <gtest/gtest.h>
#include <limits>

using namespace Engine;

namespace {

struct FormatCase
{
    std::string_view pattern;
    std::vector<FormatArg> arguments;
    std::optional<std::string> result;
};

TEST(FormatTest, FillsPlaceholders)
{
    const FormatCase cases[] = {
        {"{0} of {1}, {0}", {3, "x"}, "3 of x, 3"},
        {"{{{0}}} }}", {1}, "{1} }"},
        {"{0:D2}:{1:D2}:{2:D2}", {125, 1, -1}, "125:01:-01"},
        {"[{0,5}][{0,-5}][{1,2}]", {"aé", 1234}, "[   aé][aé   ][1234]"},
        {"[{0,6:F1}]", {2.25}, "[   2.3]"},
        {"{0:F2} {1:F2} {2:F3} {3:F0}", {1.5f, 1.005f, 2.0, 0.5}, "1.50 1.01 2.000 1"},
        {"{0:F1} {1:F2}", {-0.01, 2.675}, "0.0 2.68"},
        {"{0:N0} {1:N0} {2:N0} {3:N2}", {1234567, 999, -1234.5, 1000}, "1,234,567 999 -1,235 1,000.00"},
        {"{0:X8} {1:X8} {2:x}", {0xAB12, -1, 255}, "0000AB12 FFFFFFFF ff"},
        {"{0} {1} {2} {3}", {4.99f, 100.0f, 0.1, 1e-7}, "4.99 100 0.1 0.0000001"},
        {"{0} {1}",
         {std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::uint64_t>::max()},
         "-9223372036854775808 18446744073709551615"},
        {"{0} {1}", {true, "{0}"}, "True {0}"},
        {"{1}", {0}, {}},
        {"{0", {0}, {}},
        {"0}", {0}, {}},
        {"{}", {0}, {}},
        {"{x}", {0}, {}},
        {"{-1}", {0}, {}},
        {"{0:D2}", {1.5}, {}},
        {"{0:F-2}", {1.5}, {}},
        {"{0:Q}", {1}, {}},
        {"{0,999999999}", {1}, {}},
        {"{0,-2147483648}", {1}, {}},
    };
    for (const FormatCase& c : cases)
        EXPECT_EQ(TryFormat(c.pattern, c.arguments), c.result) << c.pattern;
    EXPECT_EQ(Format("{0}/{1}", 1, std::string("b")), "1/b");
    EXPECT_THROW(Format("{1}", 1), std::invalid_argument);
    EXPECT_EQ(Format("{0:F99}", std::numeric_limits<double>::max()).size(), 309u + 1 + 99);
}

TEST(NumbersTest, ReadsWhatEachStyleAllows)
{
    using enum NumberStyle;
    struct Case
    {
        std::string_view text;
        NumberStyle style;
        std::optional<std::int32_t> whole;
        std::optional<double> number;
    };
    const Case cases[] = {
        {" 12 ", Plain, 12, 12},
        {"+7", Plain, 7, 7},
        {"-2147483648", Plain, std::numeric_limits<std::int32_t>::min(), -2147483648.0},
        {"2147483648", Plain, {}, 2147483648.0},
        {"1,000.5", Groups, {}, 1000.5},
        {"1,000.5", Exponent, {}, {}},
        {"1,250", Groups, 1250, 1250},
        {"3.0", Groups, 3, 3},
        {"3.0", Plain, {}, 3},
        {".0", Groups, {}, 0},
        {"1e3", Groups, {}, {}},
        {"1e-3", Any, {}, 0.001},
        {"", Any, {}, {}},
        {"+-1", Any, {}, {}},
        {"12a", Any, {}, {}},
        {"0x10", Any, {}, {}},
        {"nan", Any, {}, {}},
        {"1e999", Any, {}, {}},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(ParseInt(c.text, c.style), c.whole) << c.text;
        EXPECT_EQ(ParseDouble(c.text, c.style), c.number) << c.text;
    }
}

TEST(NumbersTest, RoundsHalvesToEvenAndStaysInRange)
{
    const std::pair<double, int> cases[] = {{2.5, 2},  {3.5, 4},           {-2.5, -2},
                                            {2.51, 3}, {1e20, 2147483647}, {-1e20, -2147483647 - 1}};
    for (const auto& [number, rounded] : cases)
        EXPECT_EQ(RoundToInt(number), rounded) << number;
    EXPECT_EQ(RoundToInt(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(StringsTest, CountsAndCutsCharacters)
{
    struct Case
    {
        std::string_view text;
        std::size_t characters, units;
        std::string_view cutToThree;
    };
    const Case cases[] = {
        {"", 0, 0, ""},
        {"abcd", 4, 4, "abc"},
        {"é金b!", 4, 4, "é金b"},
        {"ab😀c", 4, 5, "ab"}, // two units that must stay together
        {"a😀", 2, 3, "a😀"},
        {"\xFF\xC3", 2, 2, "\xFF\xC3"},             // no characters at all
        {"\xE9\x87", 2, 2, "\xE9\x87"},             // cut off in the middle
        {"\xED\xA0\x80", 3, 3, "\xED\xA0\x80"},     // half of a pair
        {"\xC0\xAF\xE0\x80", 4, 4, "\xC0\xAF\xE0"}, // longer than need be
    };
    for (const Case& c : cases) {
        EXPECT_EQ(CharacterCount(c.text), c.characters) << c.text;
        EXPECT_EQ(Utf16Length(c.text), c.units) << c.text;
        EXPECT_EQ(CutToUtf16(c.text, 3), c.cutToThree) << c.text;
    }
    std::string written;
    for (std::string_view rest = "aé金😀"; !rest.empty();)
        AppendCharacter(written, NextCharacter(rest));
    EXPECT_EQ(written, "aé金😀");
}

TEST(StringsTest, SplitsAndReplaces)
{
    EXPECT_EQ(Split("a||b|", '|'), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(Split("", '|'), std::vector<std::string>{""});
    EXPECT_EQ(Join({"a", "", "b"}, ", "), "a, , b");
    EXPECT_EQ(Replace("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
}

}
