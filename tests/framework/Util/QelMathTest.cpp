/*
 * Checks random draws, the reading and shortening of large numbers, and the expected number of
 * tries for a chance that may grow. The ways of shortening don't agree and can't be exchanged:
 * DoubleToUnit makes "1.50K" of 1500, ToMString makes "2K" of it.
 */
#include "framework/Toolbox/Util/QelMathUtils.h"

#include "engine/scene/Node.h"
#include "framework/Toolbox/Util/QelDoubleConvert.h"
#include "framework/Toolbox/Util/QelGrowChanceExpectationCalculater.h"

#include <gtest/gtest.h>

using namespace Qel;

TEST(QelMathTest, NeverDrawsTheUpperBoundNorAWeightOfNothing)
{
    EXPECT_EQ(QelMath::RandomRange(3, 3), 3);
    // If the bounds are equal or reversed, the first one is the result.
    EXPECT_EQ(QelMath::RandomRange(5, 3), 5);
    int counts[3] = {};
    for (int i = 0; i < 3000; ++i) {
        const int number = QelMath::RandomRange(-1, 2);
        ASSERT_TRUE(number >= -1 && number < 2);
        ++counts[number + 1];
        ASSERT_EQ(QelMath::WeightRandom(std::vector<int>{0, 5, 0}), 1);
        ASSERT_EQ(QelMath::WeightRandom(std::vector<float>{0, 0.5f, 0}), 1);
    }
    // Three numbers share 3000 draws, so about 1000 are expected for each, with a spread of about
    // 26. A limit of 800 hardly ever fails by chance.
    for (const int count : counts)
        EXPECT_GT(count, 800);
    EXPECT_EQ(QelMath::WeightRandom(std::vector<int>{}), -1);
    // Weights that add up to nothing are treated like an empty list, so callers have to expect -1
    // as an index.
    EXPECT_EQ(QelMath::WeightRandom(std::vector<int>{0, 0}), -1);
    EXPECT_EQ(
        QelMath::WeightRandom(std::vector<std::string>{"", "ab"}, [](const std::string& s) { return int(s.size()); }),
        1);
}

TEST(QelMathTest, ReadsNumbersAndDirections)
{
    double number = 1;
    // Digits alone are refused, and the output is set to 0 even then; the 1 from before doesn't
    // survive.
    EXPECT_FALSE(QelMath::TryDoubleNumber("12", number));
    EXPECT_EQ(number, 0);
    EXPECT_TRUE(QelMath::TryDoubleNumber("1e3", number));
    EXPECT_EQ(number, 1000);
    EXPECT_THROW(QelMath::DoubleNumber("1.2.3"), std::invalid_argument);
    // Straight up is 90, so the angle is in degrees.
    EXPECT_NEAR(QelMath::Atan2({0, 0, 0}, {0, 1, 0}), 90, 1e-4);
    // Adds up the way from point to point: 5 and then 12.
    EXPECT_NEAR(QelMath::Distance({{0, 0, 0}, {3, 4, 0}, {3, 4, 12}}), 17, 1e-4);
}

TEST(QelMathUtilsTest, ShortensLargeNumbers)
{
    EXPECT_EQ(QelMathUtils::GetFormattedData("999", 1), "999");
    EXPECT_EQ(QelMathUtils::GetFormattedData("1000", 1), "1K");
    // The second argument says how many groups of three digits may stay. With 2, the number keeps
    // 1 and 234, and the last group is cut off for the K, not rounded.
    EXPECT_EQ(QelMathUtils::GetFormattedData("1234567", 2), "1,234K");
    EXPECT_EQ(QelMathUtils::GetFormattedData("1234.5", 2), "1,234");
    EXPECT_EQ(QelMathUtils::GetFormattedData("-123", 1), "-123");
    EXPECT_EQ(QelMathUtils::GetFormattedData("1.5e+30", 1), "1aa");
    EXPECT_EQ(QelMathUtils::GetFormattedData(1.5e30, 1), "1aa");
    EXPECT_EQ(QelMathUtils::DoubleToUnit(1500, 2), "1.50K");
    // Decimals that would all be zero are left out, unlike in "1.50K".
    EXPECT_EQ(QelMathUtils::DoubleToUnit(2000, 2), "2K");
    EXPECT_EQ(QelMathUtils::UnitToDouble("1.5M"), 1.5e6);
    EXPECT_EQ(QelMathUtils::ScientificNotationByString("1e2147483647").size(), 401u); // and not without end
}

TEST(QelDoubleConvertTest, ChoosesTheUnitBeforeItRounds)
{
    // 999999 is less than a million and so gets the K, although rounding then makes it 1,000K. The
    // negative number gets no unit.
    const std::pair<double, const char*> cases[] = {{999, "999"},    {1234, "1K"},       {1500, "2K"},
                                                    {12345, "12K"},  {999999, "1,000K"}, {-5000, "-5,000"},
                                                    {1.2e28, "12S"}, {2.5e31, "25AA"},   {2e108, "2BA"}};
    for (const auto& [value, text] : cases)
        EXPECT_EQ(QelDoubleConvert::ToMString(value), text);
    // Here the last argument makes it cut instead of round, so 1500 doesn't become 2K.
    EXPECT_EQ(QelDoubleConvert::ToFormat(1500, 4, true), "1K");
    EXPECT_EQ(QelDoubleConvert::ToFormat(5000, 10), "5,000");
    EXPECT_EQ(QelDoubleConvert::ToFormat(2000000, 4, false, 3), "2,000K");
    EXPECT_EQ(QelDoubleConvert::ToFormat(2000, 4, false, 3), "2,000") << "there is no unit below K";
}

TEST(QelGrowChanceExpectationCalculaterTest, CountsTheTriesUntilTheFirstSuccess)
{
    const auto expect = [](const char* grow, const char* min, const char* max) {
        Engine::Node* node = Engine::Node::Create("Calculater");
        auto* calculater = node->Add<QelGrowChanceExpectationCalculater>();
        // Enough for these cases: with a chance of one half, what is left after 200 tries is far
        // below the tolerance.
        calculater->MaxCaculateTimes = 200;
        calculater->SGrowRate = grow;
        calculater->SMinRate = min;
        calculater->SMaxRate = max;
        calculater->CalculateExpectation();
        const double expectation = calculater->Expectation;
        node->Destroy();
        return expectation;
    };
    // A steady chance of one half takes 1 / 0.5 = 2 tries.
    EXPECT_NEAR(expect("0", "0.5", "1"), 2, 1e-9);
    // The chance grows from 0.5 to 1 with the second try, so the result is 0.5 * 1 + 0.5 * 2 =
    // 1.5.
    EXPECT_NEAR(expect("0.5", "0.5", "7"), 1.5, 1e-9);
    // A chance that stays at 0 has no expectation and gives 0, and so does a rate that is no
    // number.
    EXPECT_EQ(expect("0", "0", "1"), 0);
    EXPECT_EQ(expect("0", "half", "1"), 0);
}
