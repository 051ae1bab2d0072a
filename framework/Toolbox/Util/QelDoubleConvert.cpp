/*
 * Chooses a unit by the number of digits and writes what is left of the value in front of it.
 */
#include "framework/Toolbox/Util/QelDoubleConvert.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "framework/Toolbox/Util/QelMathUtils.h"

#include <cmath>

namespace Qel {

std::string QelDoubleConvert::ToFormat(double value, int curLength, bool isFloor, int cutLength, bool isN0)
{
    const std::string text = Engine::Format(isN0 ? "{0:N0}" : "{0}", value);
    if (int(text.size()) < curLength || !std::isfinite(value) || value < 1000)
        return text;
    // 1,234,567 gives digits 6, exponent 6 and unit index 1: 1M. With a cutLength of 3 the
    // exponent is 3 and the index 0: 1,235K.
    const int digits = int(std::log10(value));
    const int exponent = digits - digits % 3 - cutLength;
    if (exponent < 3)
        return text;
    const double scaled = value / std::pow(10.0, exponent);
    return Engine::Format("{0:N0}{1}", isFloor ? std::floor(scaled) : scaled,
                          Engine::ToUpper(QelMathUtils::Unit(exponent / 3 - 1)));
}

}
