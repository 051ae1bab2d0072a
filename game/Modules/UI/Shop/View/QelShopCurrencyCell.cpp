/*
 * Shows an item by its first reward, on a background chosen by the way it is paid. The InitData of
 * the base comes first and calls RefreshData from within, so the parts bound in OnCreated must be
 * there by then. The item named by NoAds_Id is an exception throughout: it has a title for a
 * count, and a button to its own form in place of the buying one.
 */
#include "game/Modules/UI/Shop/View/QelShopCurrencyCell.h"

#include "framework/Util/Control/QelImageList.h"
#include "game/Base/UGuiForm.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelShopCurrencyCell> sRegistered("QelShopCurrencyCell");

// Positions in the image list of Niche, whose order must agree.
constexpr int ForMoney = 0, ForGold = 1, ForNothing = 2, NoAds = 3; // the backgrounds

}

void QelShopCurrencyCell::OnCreated()
{
    QelShopBaseCell::OnCreated();
    mPropAndAmount = Child<QelCommonPropAndAmount>("PropAndAmount");
    mImageBackList = Child<Qel::QelImageList>("Niche");
    mTipsBtn = Child("mTipsBtn");
    OnClick("mTipsBtn", &QelShopCurrencyCell::OnClick_OpenOther);
}

bool QelShopCurrencyCell::IsNoAds() const
{
    return mShopData->InfoId() == QelCommonService::Instance().GetIntCommonValue("NoAds_Id");
}

int QelShopCurrencyCell::Background() const
{
    // Asked first, so that the item's cost type has no say in its background.
    if (IsNoAds())
        return NoAds;
    if (mShopData->CostType() == ShopCostType::Gold)
        return ForGold;
    const bool isFree = mShopData->CostType() == ShopCostType::Free || mShopData->CostType() == ShopCostType::Video;
    // Diamonds and the choice of gold or video also fall under ForMoney.
    return isFree ? ForNothing : ForMoney;
}

void QelShopCurrencyCell::InitData(QelShopData* shopData, UGuiForm* form)
{
    QelShopBaseCell::InitData(shopData, form);
    if (!shopData)
        return;
    mImageBackList->SetIndex(Background());
    // Both buttons are set each time, as the cell may have held the other kind of item before.
    mShopBuyBtn->GetNode()->SetActive(!IsNoAds());
    mTipsBtn->SetActive(IsNoAds());
}

const QelRewardData* QelShopCurrencyCell::Goods() const
{
    const QelRewardDataList& rewards = mShopData->RewardData();
    // Further rewards of the item aren't shown.
    return rewards.empty() ? nullptr : &rewards.front();
}

void QelShopCurrencyCell::RefreshData()
{
    mPropAndAmount->SetRewardObj(Goods(), Owner());
    if (IsNoAds())
        mPropAndAmount->SetCount("No_Ads_Title");
}

void QelShopCurrencyCell::OnClick_OpenOther()
{
    SoundExtension::PlayClick();
    UIExtension::OpenUIForm(UIFormId::NoADSForm);
}

}
