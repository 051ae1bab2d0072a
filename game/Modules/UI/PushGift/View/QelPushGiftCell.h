/*
 * Declares the card that shows one offer through borrowed pointers to its child nodes.
 */
#pragma once

#include "engine/base/Delegate.h"
#include "framework/UI/UICell.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Engine {
class Skeleton;
}
namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelPushGiftBtn;
struct QelPushGiftDataItem;

// A letter with an offer in it, in the colour of its kind.
class QelPushGiftCell : public Qel::UICell
{
public:
    // atEnd goes to the countdown, which runs to the offer's ActivityEndTime.
    void ShowData(const QelPushGiftDataItem& offer, Engine::Action atEnd);

    void OnCreated() override;

private:
    void ShowRewards(const QelRewardDataList& rewards);

    Qel::QelImageList* mImgBg = nullptr;
    Engine::Skeleton* mImg_DecSpine = nullptr;
    Countdown* mText_Time = nullptr;
    Qel::QelUILocalization* mText_Disc = nullptr;
    QelPushGiftBtn* mQelShopBtn = nullptr;
    // The second one is hidden when the first has room for all rewards.
    RewardRow mUpperRow, mLowerRow;
    Engine::Node* mRewards = nullptr;
};

}
