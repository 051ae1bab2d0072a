/*
 * Arranges a panel after the pattern that fits the canvas and checks what is taken from it.
 * PORTRAIT and LANDSCAPE are inactive nodes whose children match parts of the panel by path, and
 * LEFT and RIGHT inside a pattern give places for either hand. The shape is judged when the panel
 * is switched on, while the Do methods ask for a layout directly.
 */
#include "framework/Toolbox/UI/QelUIOrientation.h"

#include "tests/framework/UI/TouchedLayout.h"

using namespace Engine;

class QelUIOrientationTest : public TouchedLayout
{
protected:
    QelUIOrientationTest()
    {
        // "Gone" matches nothing in the panel and the second Bar repeats a path; both have to be
        // passed over.
        panel = Show(R"(
            <Node anchor="Fill" with="QelUIOrientation">
              <Node name="Bar" w="10" h="10"><Node name="Play" w="10" h="10"/></Node>
              <Node name="PORTRAIT" anchor="Fill" active="false">
                <Node name="Bar" y="-600" w="900" h="200" turn="90"><Node name="Play" x="300" w="200" h="100" scale="2"/></Node>
                <Node name="Bar" y="77"/>
                <Node name="Gone"/>
                <Node name="LEFT"><Node name="Bar" x="-50" scale="3"/></Node>
                <Node name="RIGHT"><Node name="Bar" x="50" scale="3"/></Node>
              </Node>
              <Node name="LANDSCAPE" anchor="Fill" active="false"><Node name="Bar" x="1500" w="300" h="900"/></Node>
            </Node>)");
        orientation = panel->Get<Qel::QelUIOrientation>();
        bar = panel->Find("Bar");
        play = panel->Find("Bar/Play");
    }

    Node *panel, *bar, *play;
    Qel::QelUIOrientation* orientation;
};

TEST_F(QelUIOrientationTest, TakesThePatternOfTheScreensShape)
{
    EXPECT_EQ(orientation->GetOrientation(), Qel::Orientation::PORTRAIT);
    EXPECT_EQ(bar->Position(), (Vec2{0, -600})) << "of two patterns with one path the first counts";
    EXPECT_EQ(bar->Size(), (Vec2{900, 200}));
    EXPECT_EQ(bar->Turn(), 90);
    // Play lies 300 along the bar, and the turn of 90 makes that 300 upwards: -600 + 300 = -300.
    EXPECT_NEAR(play->Position().y, -300, 0.01f) << "on the bar, which is turned";
    EXPECT_EQ(play->Scale(), (Vec2{2, 2}));
    EXPECT_EQ(play->Turn(), 0);

    int told = 0;
    orientation->SetCallBreak({panel, [&told] { ++told; }});
    Scene::SetCanvasSize({3413, 1920});
    // Switching the panel off and on makes it look at the new shape.
    panel->SetActive(false);
    panel->SetActive(true);
    EXPECT_EQ(orientation->GetOrientation(), Qel::Orientation::LANDSCAPE);
    EXPECT_EQ(bar->Position(), (Vec2{1500, 0}));
    EXPECT_EQ(bar->Turn(), 0);
    EXPECT_EQ(told, 1);

    Scene::SetCanvasSize({1080, 1080});
    // The routine takes effect later than the call: the count is still 1 right after the start and
    // 2 after two frames.
    orientation->StartRoutine(orientation->OnPortrait());
    EXPECT_EQ(told, 1);
    Frames(2);
    EXPECT_EQ(told, 2);
    EXPECT_EQ(bar->Position(), (Vec2{0, -600}));
}

TEST_F(QelUIOrientationTest, AnotherHandOnlyMovesThings)
{
    orientation->DoLeft();
    // The place is taken whole, so the y of -600 gives way to 0, while the pattern's scale of 3 is
    // left out.
    EXPECT_EQ(bar->Position(), (Vec2{-50, 0}));
    EXPECT_EQ(bar->Scale(), (Vec2{1, 1}));
    orientation->DoRight();
    EXPECT_EQ(bar->Position(), (Vec2{50, 0}));
    orientation->DoLandscape(); // has no places for hands
    orientation->CheckLeftRight();
    EXPECT_EQ(bar->Position(), (Vec2{1500, 0}));
}
