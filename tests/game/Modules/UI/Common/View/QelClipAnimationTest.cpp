/*
 * Checks when QelClipAnimation calls back, and that a form opened again right after closing can be
 * seen. Each callback adds its letter to mHeard, so the string tells who was called and in which
 * order.
 */
#include "game/Modules/UI/Common/View/QelClipAnimation.h"

#include "engine/draw/Canvas.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelClipAnimationTest : public ViewTest
{
protected:
    Engine::Action Note(char name)
    {
        return {&mOwner, [this, name] { mHeard += name; }};
    }

    Engine::Scope mOwner;
    std::string mHeard;
};

}

TEST_F(QelClipAnimationTest, TellsOnceWhenAClipHasEnded)
{
    auto* form = Show("<Node name='Panel' with='QelClipAnimation' openClip='Common/DialogOpen'/>");
    auto* clips = form->GetNode()->Find("Panel")->Get<QelClipAnimation>();
    clips->PlayOpenAni(Note('a'));
    // This call is dropped, not queued: 'b' is never heard.
    clips->PlayOpenAni(Note('b')); // it has just begun
    EXPECT_EQ(mHeard, "");
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(mHeard, "a");
    clips->PlayOpenAni(Note('c'));
    // A missing clip calls back at once, before any frame, so 'd' comes ahead of 'c'. The opening
    // clip runs on and still reports.
    clips->PlayCloseAni(Note('d')); // there is no such clip
    EXPECT_EQ(mHeard, "ad");
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(mHeard, "adc");
}

TEST_F(QelClipAnimationTest, AFormThatComesBackAtOnceIsSeen)
{
    // The later rounds matter: they would show a transparency left behind by the closing before.
    for (int opening = 0; opening < 3; ++opening) {
        ASSERT_TRUE(Open("SettingForm", {}, "Setting"));
        Kit::Frame::RunFor(0.15f);
        EXPECT_GT(Part("CommonDialog")->Parent()->Get<Engine::CanvasGroup>()->Alpha(), 0.5f);
        Press("CommonDialog/mBtn_Close");
        Kit::Frame::RunFor(0.2f);
        EXPECT_FALSE(IsOpen());
    }
}
