/*
 * Decides when an interstitial is loaded and shown, and when the offer to be rid of them opens.
 * CheckCondtion is the gate: it needs a policy from the remote value, a condition that holds, and
 * a player without the NoAds prop. PlayIns loads at first, and later shows once the policy's
 * waiting time is over, passing through CheckPop on the way. The counts of offers are stored,
 * while the loading state and the count of breaks last for the run.
 */
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

using Qel::AdsType;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr int AfterLevelAd = 300, ResumeAd = 301; // in AdInfo

const RegisteredSeller<QelNoAdsService> sSeller{"NoAds", UIFormId::NoADSForm};
const RegisteredFeature sFeature({.form = UIFormId::NoADSForm,
                                  .isDue = [] { return QelNoAdsService::Instance().IsShowPop(); },
                                  .start = [] { QelNoAdsService::Instance().Init(); },
                                  .onLevelUp = [] { QelNoAdsService::Instance().LevelUpCheckCondtion(); },
                                  .onGameResumed = [] { QelNoAdsService::Instance().PlayIns(ResumeAd); }});

int Figure(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key);
}

}

void QelNoAdsService::Init()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    // A new record is dated now although nothing was offered yet, so that the next start has a day
    // to compare with. On another day PopCount goes back to 0, while PopAllCount stays.
    if (mNoAdsStorageData.IsNew())
        mNoAdsStorageData.Set({.LastPopTime = now});
    else if (QelTimeUtils::GetDayDifference(mNoAdsStorageData->LastPopTime, now) != 0)
        mNoAdsStorageData.Change([](QelNoAdsStorageData& data) { data.PopCount = 0; });
    LevelUpCheckCondtion();
    mMark.Refresh();
}

// --- For whom

bool QelNoAdsService::CheckCondtion() const
{
    const QelPushAdCond* policy = Policy();
    // An empty condition, or one that gives no answer, means no breaks.
    return policy && !policy->AdCondtion.empty() && QelCond::Answer(policy->AdCondtion).value_or(false) &&
           QelPlayerService::Instance().GetProp(PropEnumType::NoAds) <= 0;
}

const QelPushAdCond* QelNoAdsService::Policy() const
{
    // Once there is a policy the remote value isn't asked for again.
    const Qel::QelFBCData* value = mPushNoAds ? nullptr : GameEntry::Platform->GetQelFBCData("InterstitialAd");
    if (value && value->Value() != mReadPolicy) {
        // Noted before it is parsed, so a text that can't be read or holds no rows is tried once
        // and not again until the value changes.
        mReadPolicy = value->Value();
        Engine::Guarded("the remote value InterstitialAd", [this] {
            const auto rows = Engine::FromJson<std::vector<QelPushAdCond>>(mReadPolicy);
            if (!rows.empty())
                mPushNoAds = rows.front();
        });
    }
    return mPushNoAds ? &*mPushNoAds : nullptr;
}

// --- When

void QelNoAdsService::LevelUpCheckCondtion()
{
    // IsLoadingInt isn't set back, so however many levels follow, this loads at most once in a
    // run.
    if (!IsLoadingInt && CheckCondtion())
        Load(AfterLevelAd);
}

void QelNoAdsService::Load(int adId)
{
    QelAdService::Instance().OnLoadConfigAd(AdsType::AT_Interstitial, adId);
    IsLoadingInt = true;
    // Loading starts the wait just as showing does, so the first break comes no sooner than AdCd
    // seconds after it.
    IntPlayTime = QelTimeUtils::CurrentTimeMillis();
}

void QelNoAdsService::PlayIns(int adId)
{
    QelAdService& ads = QelAdService::Instance();
    if (ads.IsAppBuy() || ads.IsShowVideoAd() || !CheckCondtion())
        return;
    if (!IsLoadingInt)
        return Load(adId);
    const std::int64_t seconds = (QelTimeUtils::CurrentTimeMillis() - IntPlayTime) / 1000;
    // Whole seconds count: with an AdCd of 60, 59,900 ms give 59 and it is too early. mPushNoAds
    // is filled here because CheckCondtion has passed.
    if (seconds < mPushNoAds->AdCd || !ads.CheckAd(AdsType::AT_Interstitial, adId))
        return;
    CheckPop();
    IntPlayTime = QelTimeUtils::CurrentTimeMillis();
    ads.ShowAd(AdsType::AT_Interstitial, adId);
}

// The offer comes with the first break ever, then with every fourth or so, and lies there when the break is over.
void QelNoAdsService::CheckPop()
{
    const QelNoAdsStorageData& last = *mNoAdsStorageData;
    // With a figure of 4 the offer comes with breaks 1, 5 and 9: one break is enough while
    // PopAllCount is 0, and four are needed afterwards.
    const int breaks = last.PopAllCount > 0 ? Figure("Qel_InsOpenCompCount") : 1;
    if (++TempInsOpenCompCount < breaks)
        return;
    TempInsOpenCompCount = 0;
    // The count of breaks has been set back already, so an offer refused by a limit waits for
    // another full round.
    if (last.PopAllCount >= Figure("Qel_NoAdsPopCount") || last.PopCount >= Figure("Qel_NoAdsDayPop"))
        return;
    mNoAdsStorageData.Change([](QelNoAdsStorageData& data) {
        ++data.PopAllCount;
        ++data.PopCount;
        data.LastPopTime = QelTimeUtils::CurrentTimeMillis();
    });
    UIExtension::OpenUIForm(UIFormId::NoADSForm);
}

// --- How to be rid of them

QelShopData* QelNoAdsService::Item() const
{
    return QelShopService::Instance().GetShopData(Figure("NoAds_Id"));
}

bool QelNoAdsService::Sells(int shopId) const
{
    // A figure of 0 or less sells nothing.
    return shopId > 0 && shopId == Figure("NoAds_Id");
}

OfferWindow QelNoAdsService::OnShelf(const QelShopData&) const
{
    // The same test as for the breaks, so the item follows whether the player has them.
    return CheckCondtion() ? OfferWindow::Always() : OfferWindow();
}

}
