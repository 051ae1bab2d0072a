#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/FlightTarget.h"

#include <array>

namespace Engine {
class Image;
class Skeleton;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelCommonPropAndAmount;
class QelRankingBubble;

// The way to the grand prize: the points of the week, what they bring on the way, and who keeps the prize. He also says
// what to do next.
class WeekScoreBar : public Qel::WithChildren<Engine::Component>
{
public:
    void ShowView(const std::string& owner);
    // Points fly in from a place in the world. Answers how many seconds it takes until the bar has followed.
    float Collect(Engine::Vec2 from);
    // The next milestone that was reached jumps for joy. Answers for how long; 0 when there is none.
    float Celebrate();
    const Engine::Node* Keeper() const;

    void OnCreated() override;
    void OnDisabled() override;

private:
    struct Milestone
    {
        Engine::Node *node = nullptr, *check = nullptr, *sparks = nullptr;
        Engine::Text* score = nullptr;
        QelCommonPropAndAmount* prize = nullptr;
    };

    void ShowMilestones(const std::string& owner);
    void ShowScore(float seconds);
    void ShowTip();
    void OnClick_GrandPrize();

    std::array<Milestone, 4> mMilestones;
    Engine::Image* mFill = nullptr;
    Engine::Text *mScore = nullptr, *mLastScore = nullptr;
    Engine::Skeleton* mKeeper = nullptr;
    Qel::QelUILocalization* mTip = nullptr;
    QelRankingBubble* mBubble = nullptr;
    FlightTarget mStar;
    int mArriving = 0; // flights of points that the bar still waits for
};

}
