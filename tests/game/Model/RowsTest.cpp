/*
 * Checks that table rows answer for their numbered columns, both by the number in the column's
 * name and by a place counted from zero, and that a wrong number or place throws.
 */
#include "game/Model/DataTable/QelCommonRewardInfo.h"
#include "game/Model/DataTable/QelQualityStarInfoData.h"

#include <gtest/gtest.h>

using namespace Lumara;

// Columns with a number are found by that number and by their place.
TEST(RowsTest, NumberedColumns)
{
    QelQualityStarInfoData level;
    level.Quality1 = 7;
    EXPECT_EQ(level.GetQuality(1), 7);
    EXPECT_EQ(level.GetQualityAt(0), 7);
    EXPECT_EQ(level.QualityCount(), 6);

    QelCommonRewardInfo bundle;
    bundle.Reward2 = "last";
    EXPECT_EQ(bundle.GetReward(2), "last");
    // Catches std::out_of_range alone and hands back its text; an exception of another type passes
    // through and fails the test.
    const auto message = [](auto&& ask) -> std::string {
        try {
            ask();
        } catch (const std::out_of_range& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(message([&] { (void)bundle.GetReward(3); }), "GetReward with invalid id '3'.");
    EXPECT_EQ(message([&] { (void)bundle.GetRewardAt(-1); }), "GetRewardAt with invalid index '-1'.");
    EXPECT_EQ(message([&] { (void)level.GetQuality(0); }), "GetQuality with invalid id '0'.");
}
