#include "game/Modules/UI/Ranking/View/QelRankProgCell.h"

#include <gtest/gtest.h>

using Lumara::QelRankProgCell;

// Each box has its place on the bar, however far apart the points for them are.
TEST(QelRankProgCellTest, FillsTheBarBetweenItsBoxes)
{
    struct Case
    {
        int score;
        std::vector<int> stages;
        float fill;
    };
    const Case cases[] = {{0, {100, 300, 600}, 0},        {50, {100, 300, 600}, 0.14f},  {100, {100, 300, 600}, 0.28f},
                          {200, {100, 300, 600}, 0.43f},  {450, {100, 300, 600}, 0.79f}, {700, {100, 300, 600}, 1},
                          {99, {100, 100, 600}, 0.2772f}, {100, {100, 100, 600}, 0.58f}, {7, {}, 0}};
    for (const Case& c : cases)
        EXPECT_NEAR(QelRankProgCell::CalculateStageFillAmount(c.score, c.stages), c.fill, 0.001f) << c.score;
}
