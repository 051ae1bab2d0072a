/*
 * Lays a page into the safe area on three shapes of canvas and checks that node places and finger
 * hits agree on where it is.
 */
#include "engine/scene/Screen.h"

#include "tests/engine/input/Touch.h"

using namespace Engine;

namespace {

class ScreenTest : public TouchTest
{
protected:
    ~ScreenTest() override
    {
        // Insets and canvas size outlive the test, so both are put back for those that follow.
        Screen::SetSafeInsets({});
        Scene::SetCanvasSize({1080, 1920});
    }
};

}

TEST_F(ScreenTest, FingersNodesAndTheSafeAreaAgreeInEveryWindow)
{
    Node* page = Node::Create("Page", mCanvas);
    page->Stretch();
    Node* corner = Area("Corner", {50, -50, 100, 100}, page);
    corner->SetAnchors({0, 1}, {0, 1});
    Screen::SetSafeInsets({.bottom = 40, .top = 90});

    for (const Vec2 canvas : {Vec2{1080, 1920}, Vec2{1080, 2400}, Vec2{1440, 1920}}) {
        Scene::SetCanvasSize(canvas);
        const Rect safe = Screen::SafeArea();
        page->SetOffsetMin({safe.x, safe.y});
        page->SetOffsetMax({safe.Right() - canvas.x, safe.Top() - canvas.y});
        EXPECT_EQ(page->Size(), (Vec2{canvas.x, canvas.y - 130}));
        // The corner's middle is 50 below the page's top, and that is 90 below the canvas's: 140
        // in all.
        EXPECT_EQ(Screen::FromWorld(corner->Position()), (Vec2{50, canvas.y - 140}));

        const Vec2 window = canvas * 0.5f; // two units a pixel
        const auto isHit = [&](Vec2 pixel) { return !Pointer::HitsAt(Screen::FromWindow(pixel, window)).empty(); };
        // Window pixels count down from the top. The corner covers 90 to 190 units there, so
        // pixels 45 to 95, and 0 to 50 across.
        EXPECT_TRUE(isHit({2, 46}));
        EXPECT_TRUE(isHit({48, 94}));
        EXPECT_FALSE(isHit({2, 44})) << "under the notch";
        EXPECT_FALSE(isHit({52, 94}));
    }
}
