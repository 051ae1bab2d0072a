/*
 * Defines two small clips, plays them on a little tree of nodes and checks what they move and
 * which methods they call. The ClipPlayer and the Listener sit on the same node, the root; the
 * clips name the nodes below it by path and the Listener's methods by name. The Listener collects
 * its calls as text, so that their order and number can be compared at once.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;
using Kit::Frame;

namespace {

class Listener : public Component
{
public:
    void OnSparkle(const std::string& text) { notes += "sparkle:" + text + " "; }
    void OnAnimationEnd(const std::string& text) { notes += "end:" + text + " "; }
    void OnBang() { GetNode()->Destroy(); }

    // Clips find methods through these names, so one that isn't listed here can't be called from a
    // clip.
    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Method("OnSparkle", &Listener::OnSparkle);
        d.Method("OnAnimationEnd", &Listener::OnAnimationEnd);
        d.Method("OnBang", &Listener::OnBang);
    }
    std::string notes;
};
const RegisteredComponent<Listener> sListener("TestListener");

class ClipPlayerTest : public testing::Test
{
protected:
    ClipPlayerTest()
    {
        // Paths parted by | are alternatives: there is no node Missing, so Content is moved.
        // Defined anew for each test, as one of them adds calls to the clip.
        MotionFile::Define(MotionFile::PathOf("Test/Open", "Clips"), R"(<Clip>
            <Move path="Missing|Content" scale="0: 0.5, 0.2: 1 Linear" alpha="0.1: 0, 0.2: 1 Linear" ease="InQuad"/>
            <Move path="Content/Star" active="0: false, 0.1: true" x="0: 5, 0.2: 15 Linear"/>
            <Call at="0" method="OnSparkle" text="first"/>
            <Call at="0.1" method="OnSparkle"/>
        </Clip>)");
        MotionFile::Define(MotionFile::PathOf("Test/Bang", "Clips"),
                           R"(<Clip><Call at="0.1" method="OnBang"/><Call at="0.1" method="OnSparkle"/></Clip>)");
        root = Node::Create("Form");
        content = Node::Create("Content", root);
        star = Node::Create("Star", content);
        player = root->Add<ClipPlayer>();
        listener = root->Add<Listener>();
        player->SetClips("Test/Open Test/Bang");
        // A second name for the same clip, which SetClips has already made known as Open.
        player->Add("OpenForm", Clip::Find("Test/Open"));
    }
    ~ClipPlayerTest() override
    {
        // Empty once OnBang has destroyed the node, which the plain pointers below wouldn't tell.
        if (root)
            root->Destroy();
        Frame::RunFor(0.1f);
    }

    Ref<Node> root;
    Node *content, *star;
    ClipPlayer* player;
    Listener* listener;
};

}

TEST_F(ClipPlayerTest, MovesWhatTheClipNames)
{
    star->SetAnchoredPosition({0, 7});
    ASSERT_TRUE(player->Play("Open"));
    EXPECT_EQ(content->Scale().x, 0.5f) << "the first picture shows at once";
    EXPECT_FALSE(star->IsActive());
    // The first frame only starts the clip, so it stands at 0.1 of 0.2 s: scale 0.5 + 0.5 / 2 =
    // 0.75 and x 5 + 10 / 2 = 10. The clip has no y, which must stay 7.
    Frame::RunFor(1 / 60.0f + 0.1f);
    EXPECT_NEAR(content->Scale().x, 0.75f, 0.001f);
    EXPECT_NEAR(star->AnchoredPosition().x, 10, 0.001f);
    EXPECT_EQ(star->AnchoredPosition().y, 7);
    EXPECT_TRUE(star->IsActive());
    Frame::RunFor(0.1f);
    EXPECT_EQ(content->Scale().x, 1);
    EXPECT_EQ(content->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_FALSE(player->Play("Close"));
}

TEST_F(ClipPlayerTest, EndCallsComeOnceHoweverLongTheFrame)
{
    Clip::Find("Test/Open")->CallAtEnd("OnAnimationEnd");
    // Asked for twice, but must be called once.
    Clip::Find("Test/Open")->CallAtEnd("OnAnimationEnd");
    player->Play("OpenForm", 1.3f);
    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(std::exchange(listener->notes, {}), "sparkle:first ");
    // One frame longer than the rest of the clip. The calls it skips over still come, in order,
    // and those without a text get the name under which the clip was played.
    Frame::Run(0.3f);
    EXPECT_EQ(std::exchange(listener->notes, {}), "sparkle:OpenForm end:OpenForm ");
    Frame::RunFor(1);
    EXPECT_EQ(listener->notes, "");
}

TEST_F(ClipPlayerTest, HidingEndsAClipAndACallMayDestroyItsNode)
{
    player->Play("Open");
    // Before the first frame, so even the call at 0 never comes, while the moved values jump to
    // their end.
    root->SetActive(false);
    root->SetActive(true);
    EXPECT_EQ(content->Scale().x, 1) << "what comes back isn't halfway";
    Frame::RunFor(1);
    EXPECT_EQ(listener->notes, "");
    player->SetIsEnabled(false);
    EXPECT_FALSE(player->Play("Open"));
    player->SetIsEnabled(true);

    // Both calls are due at 0.1; the first destroys the node whose second call is next.
    player->Play("Bang");
    Frame::RunFor(0.2f);
    EXPECT_FALSE(root);
}
