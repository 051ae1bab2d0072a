/*
 * Fills the card of one offer. OnCreated looks up the child nodes once, and ShowData then hands
 * picture, skin, discount, clock, button and rewards to them, so it can't run before OnCreated.
 * The cell keeps no copy of the offer, so changed data needs another ShowData.
 */
#include "game/Modules/UI/PushGift/View/QelPushGiftCell.h"

#include "engine/motion/Skeleton.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/PushGift/Data/ActivityData.h"
#include "game/Modules/UI/PushGift/View/QelPushGiftBtn.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelPushGiftCell> sRegistered("QelPushGiftCell");

void QelPushGiftCell::OnCreated()
{
    mImgBg = Child<Qel::QelImageList>("mBg");
    mImg_DecSpine = Child<Engine::Skeleton>("mImg_DecSpine");
    mText_Time = Child<Countdown>("Clock/mText_Time");
    mText_Disc = Child<Qel::QelUILocalization>("Discount/mText_Disc");
    mQelShopBtn = Child<QelPushGiftBtn>("ShopBuyBtn");
    mRewards = Child("Rewards");
    mUpperRow = RewardRow(Child("Rewards/Upper"));
    mLowerRow = RewardRow(Child("Rewards/Lower"));
}

void QelPushGiftCell::ShowData(const QelPushGiftDataItem& offer, Engine::Action atEnd)
{
    // ActivityType 1 takes picture 0.
    mImgBg->SetIndex(offer.ActivityType - 1);
    mImg_DecSpine->SetSkinName(std::string(Engine::NameOf(GiftType(offer.ActivityType))));
    mText_Disc->SetKey("Common_Off2", offer.ActivityDiscount);
    // At a discount of 0 the parent goes, not just its text.
    mText_Disc->GetNode()->Parent()->SetActive(offer.ActivityDiscount > 0);
    mText_Time->Run(offer.ActivityEndTime, std::move(atEnd), TimeStyle::Short);
    mQelShopBtn->SetOffer(offer);
    ShowRewards(offer.ActivityReward);
}

// One row while they fit into it; a single one or two are larger.
void QelPushGiftCell::ShowRewards(const QelRewardDataList& rewards)
{
    constexpr std::size_t Few = 2, InARow = 3, Places = 4;
    // Up to three go into the upper row. More are split with the odd one on top, but at most four
    // there: 5 become 3 and 2, 9 become 4 and 5.
    const std::size_t upper = rewards.size() <= InARow ? rewards.size() : std::min((rewards.size() + 1) / 2, Places);
    const auto middle = rewards.begin() + std::ptrdiff_t(upper);
    mUpperRow.Show({rewards.begin(), middle}, GetNode()->Name());
    mLowerRow.Show({middle, rewards.end()}, GetNode()->Name());
    Child("Rewards/Lower")->SetActive(rewards.size() > upper);
    mRewards->SetScale(rewards.size() <= Few ? 1.5f : rewards.size() <= InARow ? 1.2f : 1);
}

}
