/*
 * Plays a small two-part figure, written out as text in the fixture, and checks its pose and its
 * end notices frame by frame. The fixture defines the figure before the skeleton asks for it by
 * name, and gathers the name of each animation that ends in notes. The tests then set animations,
 * run frames by hand and read places back. The last test does without the fixture and reads a
 * figure that is nested very deep.
 */
#include "engine/motion/Skeleton.h"

#include "engine/motion/BoneFollower.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;
using Kit::Frame;

namespace {

class SkeletonTest : public testing::Test
{
protected:
    SkeletonTest()
    {
        MotionFile::Define(MotionFile::PathOf("Test/Lock", "Figures"), R"(<Figure>
            <Part name="body" x="10">
              <Part name="shackle" y="20"/>
            </Part>
            <Animation name="Idle" seconds="0.5"/>
            <Animation name="Show" seconds="0.2">
              <Move part="body" turn="0: 0, 0.1: 90 Linear"/>
              <Move part="shackle" y="0.1: 30"/>
            </Animation>
        </Figure>)");
        skeleton = Node::Create("Lock")->Add<Skeleton>();
        skeleton->SetFigureName("Test/Lock");
        skeleton->onComplete.Add(&scope, [this](const std::string& name) { notes += name + " "; });
    }
    ~SkeletonTest() override
    {
        skeleton->GetNode()->Destroy();
        // A destroyed node goes at the end of a frame, so some are run before the next test.
        Frame::RunFor(0.1f);
    }
    // Empties the notes as well, so each check sees just what came since the one before.
    std::string Notes() { return std::exchange(notes, {}); }

    Scope scope;
    Skeleton* skeleton;
    std::string notes;
};

}

TEST_F(SkeletonTest, QueuedAnimationsFollowAndEndsAreTold)
{
    int shown = 0;
    skeleton->SetAnimation(0, "Show", false, {&scope, [&] { ++shown; }});
    skeleton->AddAnimation(0, "Idle", true);
    Frame::RunFor(1 / 60.0f + 0.1f);
    // After 0.1 s the body is turned by 90 and the shackle is 20 + 30 = 50 away from it. The turn
    // lays that to the left: 10 - 50 = -40, at height 0.
    const Affine shackle = skeleton->PlaceOf("shackle");
    EXPECT_NEAR(shackle.dx, 10 - 50, 0.01f) << "hangs on the turned body";
    EXPECT_NEAR(shackle.dy, 0, 0.01f);
    Frame::RunFor(0.15f);
    EXPECT_EQ(skeleton->AnimationOn(0), "Idle");
    EXPECT_NEAR(skeleton->PlaceOf("shackle").dy, 20, 0.01f) << "stands as set up again";
    EXPECT_EQ(Notes(), "Show ");
    // Idle lasts 0.5 s and has just begun, so one more second holds two of its ends.
    Frame::RunFor(1);
    EXPECT_EQ(Notes(), "Idle Idle ");
    EXPECT_EQ(shown, 1);

    skeleton->SetTimeScale(0);
    Frame::RunFor(1);
    EXPECT_EQ(Notes(), "");
}

TEST_F(SkeletonTest, AnUnknownNameKeepsThePoseAndLetsNobodyWait)
{
    skeleton->SetAnimation(0, "Show", false);
    Frame::RunFor(1);
    bool isAnswered = false;
    // Whoever waits for the end is answered even though nothing plays, or he would wait for ever.
    skeleton->SetAnimation(0, "Shwo", false, {&scope, [&] { isAnswered = true; }});
    Frame::RunFor(1 / 60.0f);
    EXPECT_TRUE(isAnswered);
    EXPECT_EQ(skeleton->AnimationOn(0), "Show");
    EXPECT_NEAR(skeleton->PlaceOf("shackle").dx, -40, 0.01f);
    EXPECT_EQ(skeleton->Duration("Shwo"), 0);
}

TEST_F(SkeletonTest, NodesFollowTheirBone)
{
    skeleton->GetNode()->SetPosition({100, 0});
    skeleton->GetNode()->SetScale(2);
    Node* badge = Node::Create("Badge", skeleton->GetNode());
    badge->Add<BoneFollower>()->SetBone("shackle");
    skeleton->SetAnimation(0, "Show", false);
    Frame::RunFor(1);
    // The shackle is at (-40, 0) within the skeleton, so the badge stands at 100 + 2 * -40 = 20.
    EXPECT_NEAR(badge->Position().x, 20, 0.01f);
    EXPECT_NEAR(badge->Position().y, 0, 0.01f);
    EXPECT_NEAR(badge->Turn(), 90, 0.01f);
}

// As a server may send it. Whoever reads it calls himself for each part that lies in another.
TEST(FigureTest, PartsWithoutAnEndDoNotUseUpTheStack)
{
    constexpr int Parts = 300'000;
    std::string text = "<Figure>";
    // All parts open before the first one closes, which nests them 300,000 deep.
    for (const char* part : {"<Part>", "</Part>"}) {
        for (int i = 0; i < Parts; ++i)
            text += part;
    }
    MotionFile::Define(MotionFile::PathOf("Test/Endless", "Figures"), text + "</Figure>");
    EXPECT_LT(Figure::Find("Test/Endless")->Parts().size(), 1000u);
}
