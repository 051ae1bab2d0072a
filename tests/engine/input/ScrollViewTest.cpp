/*
 * Moves a scroll view by code and by finger and checks where its content comes to lie. The
 * vertical offset runs from 0 at the top to 2400 at the end, which is the content's height less
 * the view's. Each input runs a frame, and gliding and springing back go on frame by frame, so the
 * expected distances and speeds follow from frames at 60 a second.
 */
#include "engine/input/ScrollView.h"
#include "engine/input/Button.h"
#include "tests/engine/input/Touch.h"

namespace Engine {

namespace {

// A list 600 high on 3000 units of content.
class ScrollViewTest : public TouchTest
{
protected:
    ScrollViewTest()
    {
        mView = Area("List", {0, 0, 500, 600})->Add<ScrollView>();
        mContent = Node::Create("Content", mView->GetNode());
        // With both anchors in one corner the size delta is the size itself, and offset 0 shows
        // the upper left of the content.
        mContent->SetAnchors({0, 1}, {0, 1});
        mContent->SetPivot({0, 1});
        mContent->SetSizeDelta({500, 3000});
        mView->SetContent(mContent);
        // Lets the view settle before the listener is added, so that mChanges starts from rest.
        Frames(1);
        mView->onChange.Add(mContent, [this](Vec2 position) {
            ++mChanges;
            mPosition = position;
        });
    }

    // A finger going up or down at an even speed, in units a frame.
    void Swipe(float perFrame, int frames)
    {
        // Starts 50 units inside the edge that the finger moves away from: ten frames of 30 lead
        // from -250 to 50.
        float y = perFrame > 0 ? -250.0f : 250.0f;
        Press({0, y});
        for (int i = 0; i < frames; ++i)
            Move({0, y += perFrame});
        Release({0, y});
    }
    float Y() const { return mView->Offset().y; }

    ScrollView* mView;
    Node* mContent;
    int mChanges = 0;
    Vec2 mPosition;
};

TEST_F(ScrollViewTest, TellsWhenCodeMovesTheContent)
{
    Frames(3);
    EXPECT_EQ(mChanges, 0);
    mView->SetOffset({0, 1200});
    EXPECT_EQ(mChanges, 0) << "listeners hear of it once a frame";
    Frames(3);
    EXPECT_EQ(mChanges, 1);
    EXPECT_FLOAT_EQ(mPosition.y, 0.5f);

    mView->SetVerticalPosition(0);
    EXPECT_FLOAT_EQ(Y(), 2400);
    mView->SetVerticalPosition(1);
    EXPECT_FLOAT_EQ(Y(), 0);
    // The content is as wide as the view, so this is 0 / 0, not a number. It has to leave the
    // offset alone.
    mView->SetVerticalPosition(0.0f / mView->Offset().x);
    EXPECT_FLOAT_EQ(Y(), 0) << "a position in an empty list is none";
    mContent->SetSize({500, 300});
    EXPECT_EQ(mView->NormalisedPosition(), (Vec2{0, 1}));
}

TEST_F(ScrollViewTest, GlidesOnAndComesToRest)
{
    Swipe(30, 10);
    const float atRelease = Y();
    EXPECT_NEAR(atRelease, 300, 1); // it sets off in the frame of the release
    // 30 units a frame at 60 frames a second make 1800 a second.
    EXPECT_NEAR(mView->Velocity().y, 1800, 100);
    Frames(300);
    EXPECT_GT(Y(), atRelease + 700);
    EXPECT_EQ(mView->Velocity(), (Vec2{0, 0}));
    const int changes = mChanges;
    Frames(10);
    EXPECT_EQ(mChanges, changes);
}

TEST_F(ScrollViewTest, FingerThatRestedThrowsNothing)
{
    Press({0, 0});
    for (int i = 1; i < 10; ++i)
        Move({0, 20.0f * float(i)});
    Frames(10);
    Release({0, 180});
    EXPECT_EQ(mView->Velocity(), (Vec2{0, 0}));
}

TEST_F(ScrollViewTest, GivesWayBeyondItsEndAndReturns)
{
    Press({0, 250});
    // The finger goes 500 down from the very top, and the content follows by less than half of
    // that.
    for (int i = 1; i <= 20; ++i)
        Move({0, 250.0f - 25.0f * float(i)});
    EXPECT_LT(Y(), -100);
    EXPECT_GT(Y(), -250) << "it follows less and less";
    const float pulled = Y();
    Move({0, -249});
    Move({0, -250});
    EXPECT_NEAR(Y(), pulled, 0.1f) << "there and back again is no way at all";
    Frames(10);
    Release({0, -250});
    Frames(60);
    EXPECT_NEAR(Y(), 0, 0.01f);

    // From 100 short of the end, a swipe of 480 runs past it; the content must overshoot, then
    // settle at 2400.
    mView->SetOffset({0, 2300});
    Swipe(60, 8);
    float furthest = 0;
    for (int i = 0; i < 120; ++i) {
        Frames(1);
        furthest = std::max(furthest, Y());
    }
    EXPECT_GT(furthest, 2450);
    EXPECT_LT(furthest, 2800);
    EXPECT_NEAR(Y(), 2400, 0.01f);

    mView->SetIsElastic(false);
    Swipe(60, 8);
    EXPECT_NEAR(Y(), 2400, 0.01f);
}

TEST_F(ScrollViewTest, DirectionMayBeSwitchedOnInTheMiddleOfADrag)
{
    mView->SetIsVertical(false);
    Press({0, -200});
    Move({0, -100});
    EXPECT_TRUE(mView->IsDragging());
    EXPECT_EQ(Y(), 0);
    mView->SetIsVertical(true);
    // The 100 units moved while the direction was off are lost: from -100 to -60 makes 40.
    Move({0, -60});
    EXPECT_FLOAT_EQ(Y(), 40) << "only what the finger went since";
    mView->SetOffset({0, 1000});
    Move({0, -50});
    EXPECT_FLOAT_EQ(Y(), 1010) << "code may move the content meanwhile";
    Release({0, -50});
}

TEST_F(ScrollViewTest, TouchStopsTheGlideAndClicksNothing)
{
    int clicks = 0;
    Node* row = Area("Row", {0, 0, 500, 3000}, mContent);
    row->Add<Button>()->onClick.Add(row, [&clicks] { ++clicks; });
    Swipe(40, 8);
    Frames(3);
    // Caught in mid-glide, this press only stops the content. The same touch on a resting list
    // clicks the row.
    Press({0, 0});
    const float stopped = Y();
    Frames(5);
    EXPECT_EQ(Y(), stopped);
    Release({0, 0});
    EXPECT_EQ(clicks, 0);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

}

}
