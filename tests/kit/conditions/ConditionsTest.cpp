#include "kit/conditions/Conditions.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Kit;

namespace {

enum Answer
{
    No,
    Yes,
    Error
};

class ConditionsTest : public testing::Test
{
protected:
    Answer Ask(const std::string& text)
    {
        const ConditionResult result = mConditions.Evaluate(text);
        EXPECT_FALSE(result.isTrue && result.IsError());
        return result.IsError() ? Error : result.isTrue ? Yes : No;
    }

    int mReads = 0;
    std::string mOther = "true";
    Conditions mConditions{"Lumara.Stats",
                           {{"Gold", [] { return 100.5f; }},
                            {"Price", [] { return 4.99f; }},
                            {"Buys", [this] { return ++mReads, 0; }},
                            {"Score", [] { return std::int64_t(5000000000); }},
                            {"Broken", []() -> int { throw std::runtime_error("no record"); }},
                            {"IsBought", [](int id) { return id == 7 ? 1 : 0; }},
                            {"Other", [this](int) { return mConditions.Evaluate(mOther).isTrue ? 1 : 0; }}}};
};

TEST_F(ConditionsTest, AnswersYesNoOrError)
{
    const std::pair<const char*, Answer> cases[] = {
        {"Stats.Gold >= 100 && Stats.Buys == 0", Yes},
        {" Lumara.Stats.Gold>100.5\t", No},
        {"Stats.IsBought(7) == 1 && Stats.IsBought(3 + 5) != 1", Yes},
        {"Stats.Score > 2147483647 && Stats.Score == 5000000000", Yes},
        {"true || false && false", Yes},
        {"(true || false) && false", No},
        {"!(1 < 2) == false", Yes},
        {"1 + 2 * 3 - 4 - 5 == -2", Yes},
        {"7 / 2 == 3 && 7 % 4 == 3 && -7 / 2 == -3", Yes},
        {"7 / 2.0 == 3.5", Yes},
        {"--1 == 1", Yes},
        {"Stats.Price == 4.99", No},                             // the figure is a float, the literal a double
        {"16777217 == Stats.Gold - Stats.Gold + 16777216", Yes}, // both as floats
        {"false && Stats.Broken == 1", No},
        {"true || 1 / Stats.Buys == 1", Yes},

        {"Stats.Broken == 1", Error},
        {"1 / Stats.Buys == 1", Error},
        {"1 % 0 == 1", Error},
        {"1.0 / 0 > 1", Error},
        {"2147483647 + 1 > 0", Error},
        {"", Error},
        {"Stats.Gold", Error},
        {"Stats.Gold && true", Error},
        {"true == 1", Error},
        {"true < false", Error},
        {"1 < 2 < 3", Error},
        {"!1", Error},
        {"-true == true", Error},
        {"false && Stats.Missing == 1", Error},
        {"false && 1", Error},
        {"Gold > 1", Error},
        {"Other.Gold > 1", Error},
        {"stats.gold > 1", Error},
        {"Stats.IsBought == 1", Error},
        {"Stats.IsBought(1.5) == 1", Error},
        {"Stats.IsBought() == 1", Error},
        {"Stats.Gold(1) == 1", Error},
        {"(1 < 2", Error},
        {"1 < 2)", Error},
        {"1 < ", Error},
        {"1 = 1", Error},
        {"true & true", Error},
        {"1.2.3 > 1", Error},
        {"1e3 > 1", Error},
        {"99999999999999999999 > 1", Error},
        {"\"a\" == \"a\"", Error},
    };
    for (const auto& [text, answer] : cases)
        EXPECT_EQ(Ask(text), answer) << text << ": " << mConditions.Evaluate(text).error;
}

TEST_F(ConditionsTest, AsksOnlyWhomItMust)
{
    Ask("false && Stats.Buys == 0");
    Ask("true || (false || Stats.Buys == 0)");
    EXPECT_EQ(mReads, 0);
    Ask("true && Stats.Buys == 0");
    Ask("true && Stats.Buys == 0");
    EXPECT_EQ(mReads, 2); // every answer is fresh
}

TEST_F(ConditionsTest, EndsHoweverDeepOrLong)
{
    EXPECT_EQ(Ask(std::string(20, '(') + "true" + std::string(20, ')')), Yes);
    EXPECT_EQ(Ask(std::string(1900, '(') + "true" + std::string(1900, ')')), Error);
    EXPECT_EQ(Ask(std::string(3900, '!') + "true"), Error);
    EXPECT_EQ(Ask(std::string(5000, ' ') + "true"), Error);

    EXPECT_EQ(Ask("Stats.Other(1) == 1"), Yes);
    mOther = "Stats.Other(1) == 1"; // asks for itself
    EXPECT_EQ(Ask("Stats.Other(1) == 1"), No);
    mOther = "true";
    EXPECT_EQ(Ask("Stats.Other(1) == 1"), Yes);
}

}
