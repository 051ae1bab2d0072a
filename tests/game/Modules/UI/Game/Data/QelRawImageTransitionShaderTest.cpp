/*
 * Plays picture transitions on a simulated clock and counts how often the completion callback
 * arrives. It must come exactly once per transition, whether that runs to its end, is stopped
 * early or has nothing to show. The shared material has to stay untouched meanwhile.
 */
#include "game/Modules/UI/Game/Data/QelRawImageTransitionShader.h"

#include "engine/draw/Image.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Lumara;
using Kind = VideoTransitionType;

namespace {

class Transition : public testing::Test
{
protected:
    void SetUp() override { Engine::Clock::Simulate(true); }
    void TearDown() override
    {
        if (node)
            node->Destroy();
        Engine::Scene::Purge();
    }
    Engine::Action Count()
    {
        // Every action made here raises the same counter, so the expected numbers add up over the
        // calls within a test.
        return Engine::Action::Unowned([this] { ++count; });
    }

    // Has to be declared before the transition, whose initializer already uses the node; members
    // are initialized in order of declaration.
    Engine::Ref<Engine::Node> node = Engine::Node::Create("Picture");
    QelRawImageTransitionShader* transition = node->Add<QelRawImageTransitionShader>();
    Engine::MaterialPtr circle = std::make_shared<Engine::Material>("Circle", "CircleWipe");
    int count = 0;
};

}

TEST_F(Transition, TellsOnceThatThePictureIsGone)
{
    transition->PlayTransitionOut(Kind::VideoTransitionType_CircleWipe, circle, Count(), 0.5f);
    const Engine::MaterialPtr used = node->Get<Engine::RawImage>()->GetMaterial();
    EXPECT_EQ(used->GetFloat("_CenterX"), 0.5f);
    Kit::Frame::RunFor(0.4f);
    EXPECT_EQ(count, 0);
    // 0.4 s and 0.2 s make 0.6 s, past the 0.5 s asked for, yet the progress must stop at exactly
    // 1.
    Kit::Frame::RunFor(0.2f);
    EXPECT_EQ(count, 1);
    EXPECT_EQ(used->GetFloat("_Progress"), 1);
    EXPECT_EQ(circle->GetFloat("_Progress"), 0) << "other pictures use the same material";
    transition->RestoreOriginalMaterial();
    EXPECT_EQ(node->Get<Engine::RawImage>()->GetMaterial(), nullptr);
    EXPECT_EQ(count, 1);
}

TEST_F(Transition, TellsItAlsoWhenItIsCutOffOrCannotBe)
{
    transition->PlayTransitionOut(Kind::VideoTransitionType_Normal, nullptr, Count());
    EXPECT_EQ(count, 1) << "there is nothing to wait for";
    transition->PlayTransitionOut(Kind::VideoTransitionType_CircleWipe, circle, Count());
    // No frame has run since the start, so it is the stop itself that has to call back.
    transition->StopAllTransitions();
    EXPECT_EQ(count, 2);
    transition->PlayTransitionOut(Kind::VideoTransitionType_Normal, nullptr, Count(), 0.5f, true);
    Kit::Frame::RunFor(0.6f);
    EXPECT_EQ(count, 3);
    // Unlike the first call, this one passes true at the end, and the node must be switched off
    // once the time is over.
    EXPECT_FALSE(node->IsActive());
}
