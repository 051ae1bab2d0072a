/*
 * Offers a single prop for gold, for a video or for either while the level stands still. OnOpen
 * takes the prop type, pauses, finds the matching shop item and fills the dialog. The buttons get
 * that item, and the purchase comes back as the ItemSold event. A sale and the close button both
 * end in Leave, which closes the dialog and lets the level go on once the shop is over too.
 */
#include "game/Modules/UI/Game/View/QelGameBuyPropForm.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPropBuyInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "kit/Tables.h"

using Qel::QelUILocalization;
using Qel::UIUtils;

namespace Lumara {

static const Engine::RegisteredComponent<QelGameBuyPropForm> sRegistered("QelGameBuyPropForm");

void QelGameBuyPropForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mCurrencyNode = Child<QelCurrencyNode>("CurrencyNode");
    mTextTitle = Child<QelUILocalization>("CommonDialog/Ribbon/Text");
    mTextDesc = Child<QelUILocalization>("CommonDialog/Content/Txt_Tips");
    mTextPropCount = Child<Engine::Text>("CommonDialog/Content/Txt_Num");
    mImageProp = Child<Engine::Image>("CommonDialog/Content/Image_Icon");
    mBtnGold = Child<QelShopBtn>("CommonDialog/Content/BtnGold");
    mBtnAd = Child<QelShopBtn>("CommonDialog/Content/BtnAd");
    OnClick("CommonDialog/mBtn_Close", &QelGameBuyPropForm::OnCloseClick);
    // The event comes for other items as well; OnSold picks out its own.
    Listen(ItemSold, &QelGameBuyPropForm::OnSold);
}

void QelGameBuyPropForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // When no type is passed, the one from the last opening stays.
    if (const auto* prop = userData.Find<PropEnumType>())
        mPropType = *prop;
    mIsLeaving = false;
    // False if the level already stood still. Leave resumes only what was paused here.
    mHasPaused = Pause();
    mCurrencyNode->SetTypeList({PropEnumType::Gold}, this);

    mPropBuyInfo = Qel::QelGameEntryBase::DataTable->Find<QelPropBuyInfo>(int(mPropType));
    // A prop without a row has no shop item either, and both methods below cope with null.
    mShopData = mPropBuyInfo ? QelShopService::Instance().GetShopData(mPropBuyInfo->ShopID) : nullptr;
    ShowProp();
    ShowButtons();
}

void QelGameBuyPropForm::ShowProp()
{
    // With nothing to sell, texts and picture stay as they were. Shop data exists only where
    // mPropBuyInfo was found, so that one needs no check of its own below.
    if (!mShopData || mShopData->RewardData().empty())
        return;
    const QelRewardData& reward = mShopData->RewardData().front();
    mTextDesc->SetKey(mPropBuyInfo->DescId);
    mTextPropCount->SetText(Engine::Format("x{0}", reward.count));
    if (const QelPropInfo* prop = reward.PropInfo()) {
        mTextTitle->SetKey(prop->Name);
        UIUtils::ReplaceImageSpriteAsset(this, mImageProp, prop->Module, prop->Icon, true);
    }
}

void QelGameBuyPropForm::ShowButtons()
{
    const ShopCostType cost = mShopData ? mShopData->CostType() : ShopCostType{};
    // GoldOrVideo satisfies both conditions, so both buttons show.
    const bool isForGold = cost == ShopCostType::Gold || cost == ShopCostType::GoldOrVideo;
    const bool isForVideo = cost == ShopCostType::Video || cost == ShopCostType::GoldOrVideo;
    mBtnGold->GetNode()->SetActive(isForGold);
    mBtnAd->GetNode()->SetActive(isForVideo);
    if (isForGold)
        mBtnGold->SetShopData(mShopData, UIFormId::GameBuyPropForm, ButtonType::ButtonType_Normal);
    if (!isForVideo)
        return;
    mBtnAd->SetShopData(mShopData, UIFormId::GameBuyPropForm, ButtonType::ButtonType_ADS);
    const std::string& place = mShopData->Info().SceneId;
    // Without a video ready for this item's scene the button turns grey but stays visible.
    UIUtils::SetGray(mBtnAd->GetNode(), !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, place));
}

// Whoever was short of gold may have bought some meanwhile, and is back for the prop now.
void QelGameBuyPropForm::OnSold(QelShopData* item)
{
    // Compared by address with the item on offer, so gold bought in the shop doesn't close the
    // dialog. Once it is leaving, another sale changes nothing.
    if (mIsLeaving || item != mShopData)
        return;
    // A prop whose helper number is 0 is sold without being reported.
    if (const int number = HelperNumber(mPropType))
        QelAnalyticsService::Instance().SendBuyPropEvent(number);
    Leave();
}

void QelGameBuyPropForm::OnCloseClick()
{
    if (mIsLeaving)
        return;
    SoundExtension::PlayClick();
    Leave();
}

// Static, since the dialog is closing while this waits: it uses nothing of the form.
Engine::Task<> QelGameBuyPropForm::ResumeAfterShop()
{
    co_await ShopIsOver();
    Resume();
}

void QelGameBuyPropForm::Leave()
{
    // Set before the closing clip starts, so a second tap or a sale during the clip can't get here
    // again.
    mIsLeaving = true;
    CloseWithClip();
    // The task is given to the game service and not to this form, which is on its way out. The
    // exchange makes sure that one pause is followed by one resume.
    if (std::exchange(mHasPaused, false)) // a level that stood still before waits for others
        RunTask(&QelGameService::Instance(), ResumeAfterShop());
}

}
