#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Engine {
class ClipPlayer;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

// A day of the check-in: what it brings, and whether that was taken.
class QelCheckInCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(int day);
    void Stamp(); // it was taken just now

    void OnCreated() override;

private:
    void FitRewards(int count);

    Engine::Node *mTrans_CurDay = nullptr, *mTrans_AlreadySign = nullptr;
    Qel::QelUILocalization* mText_Day = nullptr;
    RewardRow mRewards;
};

}
