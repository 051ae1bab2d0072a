/*
 * Turns numbers into short texts with a unit for the thousands, and such texts back into numbers.
 * There are two ways to shorten: GetFormattedData works on the written digits and cuts off whole
 * groups, while DoubleToUnit divides the value and rounds it to decimals. Both take their unit
 * from Unit, where an index below 0 means that no thousands were left out.
 */
#include "framework/Toolbox/Util/QelMathUtils.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Qel {

namespace {

constexpr std::string_view Units = "KMBTPEZYS";

}

std::string QelMathUtils::Unit(int index)
{
    if (index < 0)
        return {};
    if (index < int(Units.size()))
        return std::string(1, Units[std::size_t(index)]);
    // Counts on in pairs of letters: index 9 gives aa, 10 gives ab and 35 gives ba. After zz at
    // index 684 it begins again with aa.
    const int letters = index - int(Units.size());
    return {char('a' + letters / 26 % 26), char('a' + letters % 26)};
}

std::string QelMathUtils::GetFormattedData(const std::string& value, int digit, char mark)
{
    if (value.size() < 4)
        return value;
    std::string digits = ScientificNotationByString(value);
    // A minus sign isn't a digit, and no mark may follow it directly: -123456 becomes -123,456.
    const int first = digits.starts_with('-') ? 1 : 0;
    for (int place = int(digits.size()) - 3; place > first; place -= 3)
        digits.insert(std::size_t(place), 1, mark);
    std::vector<std::string> groups = Engine::Split(digits, mark);
    // With 1234567 and a digit of 2 the groups are 1, 234 and 567. One is left out, so the unit
    // has index 0 and the text is 1,234K. When no group is left out the index is negative and the
    // unit stays empty.
    const int unit = int(groups.size()) - 1 - digit;
    groups.resize(std::min(groups.size(), std::size_t(std::max(digit, 0))));
    return Engine::Join(groups, std::string(1, mark)) + Unit(unit);
}

std::string QelMathUtils::GetFormattedData(double value, int digit, char mark)
{
    return GetFormattedData(ScientificNotation(value), digit, mark);
}

std::string QelMathUtils::ScientificNotation(double value)
{
    return ScientificNotationByString(Engine::Format("{0}", value));
}

std::string QelMathUtils::ScientificNotationByString(const std::string& text)
{
    const std::size_t exponentPlace = text.find_first_of("eE");
    const std::string mantissa = text.substr(0, exponentPlace);
    const std::size_t point = std::min(mantissa.find('.'), mantissa.size());
    int exponent = 0;
    if (exponentPlace != std::string::npos)
        exponent = Engine::ParseInt(text.substr(exponentPlace + 1)).value_or(0);
    // Counts the characters before the point once the exponent has moved it: 1.5e3 has 1 + 3 = 4.
    // The limit keeps a huge exponent in a text from asking for as many zeros.
    const int wanted = int(point) + std::min(exponent, 400); // no number has more
    if (wanted <= 0)
        return "0";
    std::string digits = mantissa.substr(0, point) + mantissa.substr(std::min(point + 1, mantissa.size()));
    // Cuts as well as fills: 15 grows to 1500 for 1.5e3, and 129 shrinks to 12 for 12.9. Nothing
    // is rounded.
    digits.resize(std::size_t(wanted), '0');
    return digits;
}

double QelMathUtils::ScientificNotation(const std::string& text)
{
    const auto number = Engine::ParseDouble(text);
    // The whole text is tried as a number first. Only a single letter from Units counts as a unit
    // here, so 1.5M is 1.5 · 1000^2, while a text ending in aa gives no number.
    const std::size_t unit = text.empty() ? std::string_view::npos : Units.find(text.back());
    if (number || unit == std::string_view::npos)
        return number.value_or(std::numeric_limits<double>::quiet_NaN());
    const auto rest = Engine::ParseDouble(text.substr(0, text.size() - 1));
    return rest ? *rest * std::pow(1000.0, double(unit + 1)) : std::numeric_limits<double>::quiet_NaN();
}

double QelMathUtils::UnitToDouble(const std::string& text)
{
    const double number = ScientificNotation(text);
    return std::isnan(number) ? QelMath::DoubleNumber(text) : number;
}

std::string QelMathUtils::DoubleToUnit(double value, int digit)
{
    int thousands = 0;
    double quotient = value;
    // Stops at the last single letter, so the quotient can stay at 1000 or more for values beyond
    // S.
    for (; std::abs(quotient) >= 1000 && thousands < int(Units.size()); ++thousands)
        quotient /= 1000;
    if (quotient == std::floor(quotient))
        return Engine::Format("{0:F0}", quotient) + Unit(thousands - 1);
    // Any other count of decimals gives the undivided value without a unit.
    if (digit < 1 || digit > 3)
        return Engine::Format("{0}", value);
    return Engine::Format("{0:F" + std::to_string(digit) + "}", quotient) + Unit(thousands - 1);
}

std::string QelMathUtils::StringToUnit(const std::string& text, int digit)
{
    return DoubleToUnit(double(QelMath::FloatNumber(text)), digit);
}

int QelMathUtils::GetMaxValue(const std::vector<int>& numbers)
{
    return numbers.empty() ? 0 : *std::max_element(numbers.begin(), numbers.end());
}

int QelMathUtils::GetMinValue(const std::vector<int>& numbers, int defaultMinValue)
{
    return numbers.empty() ? defaultMinValue : *std::min_element(numbers.begin(), numbers.end());
}

std::string QelMathUtils::CentToDollarString(int cent)
{
    return Engine::Format("{0}", CentToDollar(cent));
}

}
