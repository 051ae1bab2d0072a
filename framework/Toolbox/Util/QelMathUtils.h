#pragma once

#include "framework/Util/QelMath.h"

#include <string>

namespace Qel {

// Large numbers in short texts: 1,234K, 1.50M. The units go from K (10^3) over M, B, T, P, E, Z, Y to S (10^27).
class QelMathUtils
{
public:
    static int GetRandNumber(int iMin, int iMax) { return QelMath::RandomRange(iMin, iMax); }

    // As many groups of three digits as `digit` says, then the unit of the rest. Beyond S the units are aa, ab…
    static std::string GetFormattedData(const std::string& value, int digit, char mark = ',');
    static std::string GetFormattedData(double value, int digit, char mark = ',');

    // The digits before the point, however the number is written.
    static std::string ScientificNotation(double value);
    static std::string ScientificNotationByString(const std::string& text);
    // A number with or without a unit; not a number for anything else.
    static double ScientificNotation(const std::string& text);
    static double UnitToDouble(const std::string& text); // throws instead

    static std::string Unit(int index); // K for 0; after S come aa, ab…; nothing below K
    static std::string DoubleToUnit(double value, int digit); // with 1 to 3 decimals: "1.50K"; whole ones without: "2K"
    static std::string StringToUnit(const std::string& text, int digit);

    static int GetMaxValue(const std::vector<int>& numbers); // 0 for none
    static int GetMinValue(const std::vector<int>& numbers, int defaultMinValue);

    static double CentToDollar(int cent) { return cent / 100.0; }
    static std::string CentToDollarString(int cent);

    static float Distance(const Engine::Vec3& p1, const Engine::Vec3& p2) { return QelMath::Distance(p1, p2); }
    static float Distance(const std::vector<Engine::Vec3>& points) { return QelMath::Distance(points); }
};

}
