#pragma once

#include "framework/UI/UICell.h"
#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/SevenDaysTask/Data/SevenDaysData.h"

#include <optional>

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

// A task in the list of its day. Once it is done, a tap takes what it pays.
class QelSevenDaysTaskCell : public Qel::UICell
{
public:
    using Claim = Engine::Delegate<void(const SevenDaysData&, const RewardRow&)>;

    void SetData(const SevenDaysData& task, const std::string& owner, Claim onClaim);
    void Arrive(float delay);

    void OnCreated() override;

private:
    void ShowState();
    void ShowProgress();
    void OnClick_Claim();

    Engine::Node *mContent = nullptr, *mOpenEffect = nullptr;
    Qel::QelImageList* mBgImage = nullptr;
    Engine::Image *mIcon = nullptr, *mFill = nullptr;
    Qel::QelUILocalization *mDescription = nullptr, *mLater = nullptr;
    Engine::Text* mProgTxt = nullptr;
    Engine::Node *mProg = nullptr, *mTitleBox = nullptr, *mMask = nullptr, *mUnlockMask = nullptr;
    RewardRow mRewards;
    float mRoomBelow = 0; // the description, for what else stands there

    std::optional<SevenDaysData> mTask;
    Claim mClaim;
};

}
