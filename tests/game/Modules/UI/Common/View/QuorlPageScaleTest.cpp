/*
 * Checks how QuorlPageScale turns pages by dragging, swiping and calls, and what it tells its
 * cells on the way. A test cell registered by name keeps the last nearness it heard: 1 in the
 * middle, 0 a page away.
 */
#include "game/Modules/UI/Common/View/QuorlPageScale.h"

#include "tests/framework/UI/ScrolledPages.h"

using namespace Engine;
using Lumara::QuorlPageScale;

namespace {

// How much of the way into the middle it has done.
class NearCell : public Lumara::QuorlPageCell
{
public:
    // -1 marks a cell that hasn't been told yet.
    float near = -1;
    // For a page that shrinks the percentage is turned round, so both directions read alike.
    void RefreshCellProperty(int, bool small, float percent) override { near = small ? 1 - percent : percent; }
};
const RegisteredComponent<NearCell> sNearCell("NearCell");

}

using QuorlPageScaleTest = ScrolledPages;

TEST_F(QuorlPageScaleTest, PagesHearHowNearTheyAre)
{
    auto* view = Make<QuorlPageScale>("QuorlPageScale", 4, 400, "NearCell");
    const auto near = [this](int page) { return scroll->Content()->ChildAt(page)->Get<NearCell>()->near; };
    EXPECT_EQ(near(0), 1);
    EXPECT_EQ(near(1), 0);
    Drag(-100);
    // 100 of 400 units are a quarter of the way.
    EXPECT_NEAR(near(0), 0.75f, 0.001f);
    EXPECT_NEAR(near(1), 0.25f, 0.001f);
    Release({-130, 0});
    Frames(70);
    EXPECT_EQ(Position(), 0);
    EXPECT_EQ(near(0), 1) << "it came back";

    view->PageBack();
    // The two calls add up to page 2, though the first turn has only begun. Four pages have three
    // steps between them, hence the position of 2/3.
    view->PageBack();
    for (int i = 0; i < 70; ++i) {
        const float before = Position();
        Frames(1);
        EXPECT_GE(Position(), before) << "a spring that doesn't swing";
    }
    EXPECT_FLOAT_EQ(Position(), 2 / 3.0f);
    EXPECT_EQ(near(2), 1);
    EXPECT_EQ(near(1), 0);
    // The drag that came back adds no second 0.
    EXPECT_EQ(told, "012");
}

TEST_F(QuorlPageScaleTest, StaysWhereThereIsNothingToTurn)
{
    // No page, a single page, and two of 200 that take no more room than one of 400.
    for (const auto& [pages, width] : {std::pair(0, 400.0f), std::pair(1, 400.0f), std::pair(2, 200.0f)}) {
        auto* view = Make<QuorlPageScale>("QuorlPageScale", pages, width);
        Swipe(-150);
        view->PageFront();
        Frames(70);
        EXPECT_EQ(Position(), 0);
    }
}

TEST_F(QuorlPageScaleTest, ASmallSwipeTurnsOnePageAndALargeOneNoMore)
{
    // At this sensitivity 70 units come back and 90 turn the page; 260, more than half a page,
    // still turn only one.
    for (const auto& [way, page] : {std::pair(-70.0f, 0), std::pair(-90.0f, 1), std::pair(-260.0f, 1)}) {
        auto* view = Make<QuorlPageScale>("QuorlPageScale", 4, 400);
        view->sensitivity = 1.5f;
        Swipe(way);
        EXPECT_EQ(view->CurrentPage(), page) << way;
    }
}
