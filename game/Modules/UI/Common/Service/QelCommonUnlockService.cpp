#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Model/QelModelBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"
#include "kit/Settings.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr std::size_t MostPopUps = 3;

// How a feature may introduce itself.
constexpr int NeverPops = 0, NotAtStart = 3;                              // UnlockType
constexpr int OnceADay = 1, OnceEver = 2, OnceARun = 3, ByItsOwnRule = 4; // PopRuleType

const std::vector<QelFunctionUnlockInfo>& Features()
{
    return QelGameEntryBase::DataTable->All<QelFunctionUnlockInfo>();
}

int RankingGuideStep()
{
    const QelRankingStorageData* ranking = QelRankingService::Instance().RankingStorageData();
    return ranking ? ranking->GuideIndex : 0;
}

}

void QelCommonUnlockService::InitData()
{
    Kit::Settings& settings = *QelGameEntryBase::Setting;
    if (settings.HasSetting(mFunctionUnlockStorageKey))
        mFunctionUnLockList = settings.GetObject<decltype(mFunctionUnLockList)>(mFunctionUnlockStorageKey);
    else
        settings.SetString(mFunctionUnlockStorageKey, Qel::QelModelBase::Serialization(mFunctionUnLockList));
}

// --- What is open

const QelUnlockInfo* QelCommonUnlockService::GetUnlockInfo(int infoId) const
{
    return QelGameEntryBase::DataTable->Find<QelUnlockInfo>(infoId);
}

bool QelCommonUnlockService::IsUnlock(int infoId) const
{
    const QelUnlockInfo* info = GetUnlockInfo(infoId);
    if (!info || info->Level < 0 || QelPlayerService::Instance().GetLevel() < info->Level)
        return false;
    return info->Day == -1 || (info->Day >= 0 && info->Day == QelPlayerService::Instance().GetLoginDays());
}

const QelFunctionUnlockInfo* QelCommonUnlockService::CheckFunctionUnLockByInfo(UIFormId formId) const
{
    const auto fits = [formId](const Info& info) { return info.UIFormId > 0 && info.UIFormId == int(formId); };
    const auto row = std::ranges::find_if(Features(), fits);
    return row == Features().end() ? nullptr : &*row;
}

const QelFunctionUnlockInfo* QelCommonUnlockService::GetFunctionUnlockInfo(int infoId) const
{
    return QelGameEntryBase::DataTable->Find<QelFunctionUnlockInfo>(infoId);
}

bool QelCommonUnlockService::CheckFunctionUnLock(UIFormId formId) const
{
    const Info* info = CheckFunctionUnLockByInfo(formId);
    return info && CheckFunctionUnLock(*info);
}

bool QelCommonUnlockService::CheckFunctionUnLock(const Info& info) const
{
    const std::vector<int>& ids = QelPlayerService::Instance().IsB() ? info.UnlockId : info.AUnlockId;
    return std::ranges::any_of(ids, [this](int id) { return IsUnlock(id); });
}

// --- What introduces itself on the home page

std::vector<const QelFunctionUnlockInfo*>& QelCommonUnlockService::CheckPopUIForm()
{
    TempOpenInfos.clear();
    for (const Info* info : FindCandidates()) {
        const auto isSameType = [info](const Info* other) { return other->UnlockType == info->UnlockType; };
        if (info->UnlockType == NeverPops || (info->UnlockType == NotAtStart && mIsInit) ||
            std::ranges::any_of(TempOpenInfos, isSameType))
            continue;
        TempOpenInfos.push_back(info);
        AddFunctionUnlockData(info->Id());
        if (info->PopRuleType == OnceARun || info->PopRuleType == ByItsOwnRule)
            mOpenFormIds.insert(info->UIFormId);
        if (TempOpenInfos.size() == MostPopUps)
            break;
    }
    mIsInit = false;
    return TempOpenInfos;
}

// In their order. Of those that share order and type, chance takes one.
std::vector<const QelFunctionUnlockInfo*> QelCommonUnlockService::FindCandidates() const
{
    std::vector<const Info*> sorted;
    for (const Info& info : Features())
        sorted.push_back(&info);
    std::ranges::stable_sort(sorted, {}, &Info::Order);

    std::vector<std::vector<const Info*>> groups;
    for (const Info* info : sorted) {
        if (!CanPop(*info))
            continue;
        const auto group = std::ranges::find_if(groups, [info](const auto& other) {
            return other[0]->Order == info->Order && other[0]->UnlockType == info->UnlockType;
        });
        if (group == groups.end())
            groups.push_back({info});
        else
            group->push_back(info);
    }

    std::vector<const Info*> chosen;
    for (const auto& group : groups)
        chosen.push_back(group[std::size_t(Qel::QelMath::RandomRange(int(group.size())))]);
    return chosen;
}

bool QelCommonUnlockService::CanPop(const Info& info) const
{
    if (mIsInit && info.UIFormId == int(UIFormId::RateForm))
        return false;
    return CheckFunctionUnLock(info) && CheckOtherUnLock(info) && CheckPopRule(info);
}

// The feature has something to show.
bool QelCommonUnlockService::CheckOtherUnLock(const Info& info) const
{
    switch (UIFormId(info.UIFormId)) {
    case UIFormId::CheckInForm: {
        const QelCheckInData& checkIn = QelCheckInService::Instance().CheckInData();
        return checkIn.SignDay > checkIn.ReceiveDay && !QelCheckInService::Instance().IsNewWeek();
    }
    case UIFormId::NoADSForm:
        return QelNoAdsService::Instance().IsShowPop();
    case UIFormId::VipPopForm:
        return !QelVipService::Instance().IsVip();
    case UIFormId::InfiniteGiftForm:
        return QelInfiniteGiftService::Instance().IsShowPop();
    case UIFormId::DailyGiftForm:
        return !QelDailyGiftService::Instance().IsClaimAll();
    case UIFormId::BeginnerGiftForm:
        return QelBeginnerService::Instance().IsShowPop();
    case UIFormId::SevenDaysTaskForm:
        return QelCheckInService::Instance().IsNewWeek();
    case UIFormId::AdActivityForm:
        return QelAdActivityService::Instance().IsOpen();
    case UIFormId::ContPurForm:
        return QelContPurService::Instance().IsActivityOpen() && !QelContPurService::Instance().isBuyAll();
    case UIFormId::RankingForm:
        return RankingGuideStep() > 0;
    case UIFormId::RankingOneGuideForm:
        return RankingGuideStep() <= 0;
    case UIFormId::PushGiftForm:
        return !QelPushGiftService::Instance().GetList().empty();
    case UIFormId::VIPPulsForm: {
        // Players without a membership see the offer of an ordinary one first.
        const Info* vipPop = CheckFunctionUnLockByInfo(UIFormId::VipPopForm);
        return !QelVIPPulsService::Instance().IsBuyVipPlus() &&
               (QelVipService::Instance().IsVip() || !vipPop || !CheckPopRule(*vipPop));
    }
    case UIFormId::WorldCupGiftForm:
        return !QelWorldCupGiftService::Instance().IsBuy() &&
               !QelPastGiftService::Instance().IsPastGift(
                   QelCommonService::Instance().GetIntCommonValue("WorldCupBySeriesId"));
    case UIFormId::IndDayGiftForm:
        return !QelIndDayGiftService::Instance().IsAllBuy() && !QelIndDayGiftService::Instance().EndTimesStr().empty();
    case UIFormId::PastGiftForm:
        return !QelPastGiftService::Instance().IsBuyAll() && (QelPastGiftService::Instance().IsAppStartCountAndOpen() ||
                                                              QelPastGiftService::Instance().CurrentSeriesGiftIsBuy());
    default:
        return true;
    }
}

bool QelCommonUnlockService::CheckPopRule(const Info& info) const
{
    const QelFunctionUnLockData* data = FindFunctionUnlockData(info.Id());
    switch (info.PopRuleType) {
    case OnceADay:
        return !data || !QelTimeUtils::IsToday(QelTimeUtils::GetDateTimeM(data->LastPopTime));
    case OnceEver:
        return !data || data->PopTimes == 0;
    case OnceARun:
        return !mOpenFormIds.contains(info.UIFormId);
    case ByItsOwnRule:
        return CheckSpecialPopRule(info);
    default:
        return false;
    }
}

bool QelCommonUnlockService::CheckSpecialPopRule(const Info& info) const
{
    switch (UIFormId(info.UIFormId)) {
    case UIFormId::PushGiftForm:
        return QelPushGiftService::Instance().IsHomeJumpOpen();
    case UIFormId::MainNGuideForm:
        return TryPopNewMainGuide();
    case UIFormId::InfiniteGiftForm: {
        const bool isNewIssue = std::exchange(QelInfiniteGiftService::Instance().IsNewIssue, false);
        return isNewIssue || QelGameEntryBase::Setting->GetBool("InfiniteGift_RedPoint", true);
    }
    default:
        return !mOpenFormIds.contains(info.UIFormId);
    }
}

bool QelCommonUnlockService::TryPopNewMainGuide() const
{
    return QelPlayerService::Instance().GetLevel() > 1 && QelNewGuideService::Instance().GetIsShowMainGuide();
}

void QelCommonUnlockService::TryPopUIForm(const Info& info)
{
    const auto formId = UIFormId(info.UIFormId);
    if (formId == UIFormId::DailyDareForm)
        QelAnalyticsService::Instance().SendChallengeEnter("popup");
    if (formId == UIFormId::RankingForm || formId == UIFormId::RankingOneGuideForm) {
        const QelRankingStorageData* ranking = QelRankingService::Instance().RankingStorageData();
        QelAnalyticsService::Instance().SendRanking_Enter("popup", ranking ? ranking->RankingScoreInfoId : 0,
                                                          RankingGuideStep() <= 0);
    }
    UIExtension::OpenUIForm(formId, info.FormParam > 0 ? Engine::Value(info.FormParam) : Engine::Value());
}

// --- The record

const QelFunctionUnLockData* QelCommonUnlockService::FindFunctionUnlockData(int id) const
{
    const auto data = std::ranges::find(mFunctionUnLockList, id, &QelFunctionUnLockData::LockID);
    return data == mFunctionUnLockList.end() ? nullptr : &*data;
}

void QelCommonUnlockService::AddFunctionUnlockData(int id)
{
    if (!FindFunctionUnlockData(id))
        mFunctionUnLockList.Add({.LockID = id});
    QelFunctionUnLockData& data = *std::ranges::find(mFunctionUnLockList, id, &QelFunctionUnLockData::LockID);
    data.LastPopTime = QelTimeUtils::CurrentTimeMillis();
    data.LastPopLevel = QelPlayerService::Instance().GetLevel();
    ++data.PopTimes;
    QelGameEntryBase::Setting->SetString(mFunctionUnlockStorageKey,
                                         Qel::QelModelBase::Serialization(mFunctionUnLockList));
}

}
