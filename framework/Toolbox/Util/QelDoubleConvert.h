#pragma once

#include <string>

namespace Qel {

// Large numbers as the shortest texts: 12K, 3M. The units are those of QelMathUtils, but after S come AA, AB…
class QelDoubleConvert
{
public:
    // What has fewer than `curLength` characters, and what is negative, is written in full: rounded and with commas, or
    // exactly as it is without `isN0`. `cutLength` takes the unit so many digits lower, in steps of three: 2,000K
    // instead of 2M. The rest behind the unit is rounded, or dropped with `isFloor`.
    static std::string ToFormat(double value, int curLength = 4, bool isFloor = false, int cutLength = 0,
                                bool isN0 = true);
    // The unit comes first, so that 999,999 is 1,000K.
    static std::string ToMString(double value) { return ToFormat(value); }
};

}
