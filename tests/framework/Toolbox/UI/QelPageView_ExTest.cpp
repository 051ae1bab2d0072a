/*
 * Swipes through pages and lets frames pass to check where the view comes to rest and which pages
 * it tells of.
 */
#include "framework/Toolbox/UI/QelPageView_Ex.h"

#include "tests/framework/UI/ScrolledPages.h"

using QelPageView_ExTest = ScrolledPages;

TEST_F(QelPageView_ExTest, RestsAtTheNearestPage)
{
    auto* view = Make<Qel::QelPageView_Ex>("QelPageView_Ex", 5);
    view->Init();
    ASSERT_EQ(view->GetPageCount(), 5);
    view->pageTo(5); // there is none
    view->pageTo(1);
    EXPECT_EQ(Position(), 0.25f);

    // A swipe of 400 is one page, or 0.25 of the way, so 200 is a tie, and it goes back to the
    // page it came from.
    Swipe(-200); // exactly between two
    Frames(16);
    EXPECT_FLOAT_EQ(Position(), 0.25f);
    Swipe(-210);
    Frames(3);
    EXPECT_GT(Position(), 0.39f);
    EXPECT_LT(Position(), 0.5f);
    Frames(13);
    EXPECT_FLOAT_EQ(Position(), 0.5f);
    EXPECT_EQ(told, "12");

    // 110 then moves by 220, from 0.5 to 0.3625, which is nearer to 0.25 than to 0.5.
    view->sensitivity = 1;
    Swipe(110); // counts twice
    Frames(16);
    EXPECT_FLOAT_EQ(Position(), 0.25f);
    view->mChildCount = 2;
    Swipe(-300);
    Frames(16);
    EXPECT_FLOAT_EQ(Position(), 0.25f) << "the third page isn't open yet";
}

TEST_F(QelPageView_ExTest, StaysWhereThereIsNothingToTurn)
{
    for (const auto& [pages, width] : {std::pair(0, 400.0f), std::pair(1, 400.0f), std::pair(2, 200.0f)}) {
        Make<Qel::QelPageView_Ex>("QelPageView_Ex", pages, width)->Init();
        Swipe(-150);
        Frames(60);
        EXPECT_EQ(Position(), 0);
        EXPECT_EQ(told, pages > 0 ? "0" : "");
    }
}
