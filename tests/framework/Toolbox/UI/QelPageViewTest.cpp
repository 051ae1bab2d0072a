/*
 * Turns pages by finger and by call and checks which page is in the middle and how far off it
 * stands. A few nodes serve all the pages: the view asks for a page to be rendered on a node, and
 * the handler names the node after that page. Off() compares this name with the page index, so a
 * node showing the wrong page fails in nearly every test here.
 */
#include "framework/Toolbox/UI/QelPageView.h"

#include "tests/framework/UI/TouchedLayout.h"

#include <cmath>

using namespace Engine;

class QelPageViewTest : public TouchedLayout
{
protected:
    void Make(float width, int pages, const std::string& attributes = {}, int nodes = 2)
    {
        std::string items;
        for (int i = 0; i < nodes; ++i)
            items += "<Node anchor=\"FillY\" w=\"" + std::to_string(width) + "\"/>";
        Node* node = Show("<Node w=\"" + std::to_string(width) + "\" h=\"300\" with=\"QelPageView\" pages=\"" +
                          std::to_string(pages) + "\" " + attributes + ">" + items + "</Node>");
        view = node->Get<Qel::QelPageView>();
        // Both handlers are set before the first frame runs, as the names they give are what Off()
        // compares.
        view->onItemRender = {node, [](int page, Node* item) { item->SetName(std::to_string(page)); }};
        view->onInitViewPage = {node, [node] {
                                    for (int i = 0; i < node->ChildCount(); ++i)
                                        node->ChildAt(i)->SetName(std::to_string(i));
                                }};
        Frames(1);
    }

    // The page in the middle, checked against what the node there was told to show, and how far it is off.
    float Off()
    {
        EXPECT_EQ(view->CenterItem()->Name(), std::to_string(view->PageIndex()));
        return view->CenterItem()->LocalPosition().x;
    }

    Qel::QelPageView* view = nullptr;
};

TEST_F(QelPageViewTest, FollowsTheFingerFromTheFirstPageToTheLast)
{
    Make(720, 3);
    Swipe(200);
    EXPECT_EQ(Off(), 0) << "there is nothing before the first page";
    Drag(-300);
    EXPECT_FLOAT_EQ(Off(), -330);
    EXPECT_EQ(view->PageIndex(), 0);
    // Page 0 is now 400 off, more than half of 720, so page 1 takes over at 720 - 400 = 320. At
    // 330 it was still page 0.
    Move({-400, 0});
    EXPECT_EQ(view->PageIndex(), 1);
    EXPECT_FLOAT_EQ(Off(), 320);
    Release({-400, 0});
    Frames(3);
    EXPECT_GT(Off(), 0);
    EXPECT_LT(Off(), 320);

    // Pressing stops the movement where it is, and releasing without a drag lets it run on to the
    // page.
    Press({0, 0}); // holds it between two pages
    const float held = Off();
    Frames(5);
    EXPECT_EQ(Off(), held);
    Release({0, 0});
    Frames(20);
    EXPECT_EQ(Off(), 0);

    Drag(600, -300); // back over the middle between two pages, all the way under the finger
    EXPECT_EQ(view->PageIndex(), 0);
    // The finger went from -300 to 330, which is 630, so page 0 stands at 630 - 720 = -90.
    EXPECT_NEAR(Off(), -90, 0.01f);
    Release({330, 0});
    Frames(20);

    // More swipes than there are pages: the finger stops at the last one, while the calls in the
    // next test go round.
    for (int i = 0; i < 5; ++i) {
        Swipe(-500, 250);
        Frames(20);
    }
    EXPECT_EQ(view->PageIndex(), 2);
    EXPECT_EQ(Off(), 0);
}

TEST_F(QelPageViewTest, TurnsOnePageWhateverItsWidth)
{
    for (const float width : {300.0f, 720.0f, 1400.0f}) {
        Make(width, 4);
        view->OnUpPage();
        Frames(9);
        EXPECT_EQ(view->PageIndex(), 1) << width;
        // The way left after nine frames grows with the width, so a turn takes equally many frames
        // at any width.
        EXPECT_NEAR(Off(), 27.3f * width / 720, 0.01f);
        Frames(3);
        EXPECT_EQ(Off(), 0);

        view->OnDownPage();
        // Comes before a frame has run, so the first turn is still under way and both must count:
        // from 1 to 0, then round to 3.
        view->OnDownPage(); // in a hurry
        Frames(20);
        EXPECT_EQ(view->PageIndex(), 3) << "they go round";
        EXPECT_EQ(Off(), 0);
    }
}

TEST_F(QelPageViewTest, ShortSwipeTurnsWhereTheNeighbourTakesOverEarly)
{
    Make(720, 5, "takeover=\"0.75\"", 3);
    for (int page = 1; page <= 4; ++page) {
        // Far less than the 360 that is half a page, yet it turns, since takeover is set.
        Swipe(-170);
        Frames(30);
        EXPECT_EQ(view->PageIndex(), page);
        EXPECT_EQ(Off(), 0);
    }
    Swipe(100);
    Frames(30);
    EXPECT_EQ(view->PageIndex(), 4) << "too short";
}

TEST_F(QelPageViewTest, StaysWhereThereIsNothingToTurn)
{
    // A view without width, one with a single page and one with none: neither swipe, call nor
    // MoveItem() may shift anything.
    for (const auto& [width, pages] : {std::pair(0.0f, 5), std::pair(720.0f, 1), std::pair(720.0f, 0)}) {
        Make(width, pages);
        Swipe(-300);
        view->OnUpPage();
        view->MoveItem(-50);
        Frames(15);
        EXPECT_EQ(view->PageIndex(), 0);
        EXPECT_EQ(view->CenterItem()->LocalPosition().x, 0);
    }
}

TEST_F(QelPageViewTest, KnowsTheShorterWayRound)
{
    // Each row is from, to and the expected way among 4 pages: 3 to 0 is one step on over the end,
    // 0 to 3 one step back. From 0 to 2 both ways are equally long, and the answer is the way
    // back, -2.
    const int ways[][3] = {{0, 1, 1}, {3, 0, 1}, {0, 3, -1}, {0, 2, -2}, {2, 2, 0}};
    for (const auto& [from, to, way] : ways)
        EXPECT_EQ(Qel::QelPageView::LoopDiff(from, to, 4), way) << from << " to " << to;
}
