#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Engine {
class Skeleton;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelAdActivityCell;

// The ladder of videos: a monkey climbs it, step by step, to the tree house where the prize lies.
class QelAdActivityForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowCells();
    void ShowPrize();
    void OnChanged();
    void OnClimbed();
    void OnClick_ClaimPrize();

    std::vector<QelAdActivityCell*> mAdActivityCells; // the next step in front
    std::vector<Engine::Vec2> mSlots;                 // where they stand
    RewardRow mPropList;
    Countdown* mTxt_Time = nullptr;
    Qel::QelUILocalization* mTxt_Prog = nullptr;
    Engine::Node *mBtn_ClaimPrize = nullptr, *mSpineB = nullptr;
    Engine::Skeleton* mSpineA = nullptr;
};

}
