#include "framework/Toolbox/Util/Tool/QelShakeCamera.h"
#include "framework/Toolbox/Util/Tool/QelUVChainLightning.h"
#include "framework/Util/Tool/QelCurveAnimation.h"

#include "engine/scene/Node.h"
#include "kit/Frame.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;

class EffectsTest : public FreshGame
{
};

TEST_F(EffectsTest, AFlightEndsAtItsPointAndThenCallsBack)
{
    Node* coin = Node::Create("Coin");
    coin->SetLocalPosition({100, 50});
    auto* flight = coin->Add<Qel::QelCurveAnimation>();
    flight->speed = 2;
    flight->SetAnimationCurve(true, {{0, 0}, {1, -1}}); // the curve, not the point, says to which side
    Vec2 arrived;
    flight->StartAnimation({0, 0}, {flight, [&] { arrived = coin->LocalPosition() + Vec2{1000, 0}; }});
    Kit::Frame::RunFor(0.4f);
    EXPECT_EQ(arrived, Vec2());
    EXPECT_EQ(coin->LocalPosition().y, 0) << "without a curve there is no height";
    Kit::Frame::RunFor(0.2f);
    EXPECT_EQ(arrived, (Vec2{1000, 0}));
}

TEST_F(EffectsTest, AShakeRunsItsCyclesAndRests)
{
    Node* node = Node::Create("Camera");
    node->SetLocalPosition({7, 8});
    auto* shake = node->Add<Qel::QelShakeCamera>();
    shake->mPositionShake = {10, 0};
    for (const auto& [cycles, seconds] : {std::pair{2.5f, 0.4f}, {3.5f, 0.8f}}) { // halves go to the even side
        shake->mFCycleCount = cycles;
        shake->Restart();
        Kit::Frame::RunFor(seconds - 0.05f);
        EXPECT_TRUE(shake->IsEnabled());
        EXPECT_NE(node->LocalPosition().x, 7);
        Kit::Frame::RunFor(0.1f);
        EXPECT_FALSE(shake->IsEnabled());
        EXPECT_EQ(node->LocalPosition(), (Vec2{7, 8}));
    }
    shake->mCycleTime = 0;
    shake->Restart();
    Kit::Frame::RunFor(0.1f);
    EXPECT_FALSE(shake->IsEnabled());
}

TEST_F(EffectsTest, ABoltEndsHoweverFineItIsToBe)
{
    auto* bolt = Node::Create("Bolt")->Add<Qel::QelUVChainLightning>();
    bolt->detail = 0;
    Kit::Frame::RunFor(0.1f);
    bolt->GetNode()->Destroy();
}
