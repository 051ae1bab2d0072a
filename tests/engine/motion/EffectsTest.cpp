/*
 * Checks particles and trails frame by frame, and curves by their values alone. The first two hang
 * on nodes that are switched off and on again, after which nothing old may be left over.
 */
#include "engine/motion/Particles.h"

#include "engine/motion/Curve.h"
#include "engine/motion/Trail.h"
#include "engine/scene/Scene.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;
using Kit::Frame;

TEST(ParticlesTest, BeginWheneverTheirNodeAppears)
{
    auto* particles = Node::Create("Sparkles")->Add<Particles>();
    Node* node = particles->GetNode();
    const int burst = 12;
    const Member* member = particles->GetType().record().Find("burst");
    // Writes through the type's description; the pointer must lead to a value of the member's own
    // type, here an int.
    member->Write(particles, &burst);
    for (int round = 0; round < 2; ++round) {
        node->SetActive(false);
        node->SetActive(true);
        Frame::RunFor(0.1f);
        EXPECT_EQ(particles->Count(), 12);
        Frame::RunFor(1.1f);
        EXPECT_EQ(particles->Count(), 0);
        EXPECT_FALSE(particles->IsPlaying());
    }
    node->Destroy();
    Frame::RunFor(0.1f);
}

TEST(TrailTest, BeginsEmptyWhenSwitchedOnAgain)
{
    auto* trail = Node::Create("Comet")->Add<Trail>();
    Node* node = trail->GetNode();
    for (int i = 0; i <= 10; ++i) {
        node->SetPosition({float(i) * 10, 0});
        Frame::RunFor(1 / 60.0f);
    }
    // Eleven positions, 0 to 100, with ten gaps of 10.
    EXPECT_NEAR(trail->LengthNow(), 100, 0.1f);
    trail->SetIsEnabled(false);
    node->SetPosition({-500, 0});
    trail->SetIsEnabled(true);
    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(trail->LengthNow(), 0);
    // Only this move counts: the jump to -500 happened while the trail was off.
    node->SetPosition({-490, 0});
    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(trail->LengthNow(), 10);
    // Without movement the trail runs out by itself.
    Frame::RunFor(1);
    EXPECT_EQ(trail->LengthNow(), 0);
    node->Destroy();
    Frame::RunFor(0.1f);
}

TEST(CurveTest, RunsThroughItsKeysAndStaysLevelOutside)
{
    Curve curve;
    ASSERT_TRUE(Curve::Parse("0 0, 0.5 2, 1 1", curve));
    const struct
    {
        float time, value;
    } cases[] = {{-1, 0}, {0, 0}, {0.5f, 2}, {1, 1}, {3, 1}};
    for (const auto& [time, value] : cases)
        EXPECT_NEAR(curve.At(time), value, 1e-5f) << time;
    // Given in the wrong order of time, they must still work: halfway from 0 to -1 is -0.5.
    curve.SetKeys({{1, -1, 0, 0}, {0, 0, 0, 0}});
    EXPECT_NEAR(curve.At(0.5f), -0.5f, 1e-5f);
    EXPECT_EQ(Curve().At(0.5f), 0);
    EXPECT_FALSE(Curve::Parse("0 0, 1", curve));
}
