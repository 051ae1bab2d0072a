/*
 * Decides from table rows, the player's level and login days which features are open, and picks
 * the few that introduce themselves on the home page. CheckPopUIForm filters and draws candidates,
 * records the chosen ones at once and leaves them in TempOpenInfos; TryPopUIForm opens one, and
 * OnIntroduced takes it off so that the next moves up. How often a feature may come is judged from
 * two memories: the saved mFunctionUnLockList, kept by row id, and mOpenFormIds, kept by form and
 * only for this run.
 */
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Model/QelModelBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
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

const std::vector<QelFunctionUnlockInfo>& Rows()
{
    return QelGameEntryBase::DataTable->All<QelFunctionUnlockInfo>();
}

}

void QelCommonUnlockService::InitData()
{
    mFunctionUnLockList =
        QelGameEntryBase::Setting->GetObject<decltype(mFunctionUnLockList)>(mFunctionUnlockStorageKey);
    // On the first start this writes the list out, so the key exists from then on.
    if (!QelGameEntryBase::Setting->HasSetting(mFunctionUnlockStorageKey))
        SaveData();
}

// --- What is open

const QelUnlockInfo* QelCommonUnlockService::GetUnlockInfo(int infoId) const
{
    return QelGameEntryBase::DataTable->Find<QelUnlockInfo>(infoId);
}

bool QelCommonUnlockService::IsUnlock(int infoId) const
{
    const QelUnlockInfo* info = GetUnlockInfo(infoId);
    // A negative level locks the row for good, whatever the player has reached.
    if (!info || info->Level < 0 || QelPlayerService::Instance().GetLevel() < info->Level)
        return false;
    // Day -1 fits every day, any other must match exactly: with Level 5 and Day 3, a player of
    // level 7 gets in on login day 3 and is locked out again on day 4.
    return info->Day == -1 || (info->Day >= 0 && info->Day == QelPlayerService::Instance().GetLoginDays());
}

const QelFunctionUnlockInfo* QelCommonUnlockService::CheckFunctionUnLockByInfo(UIFormId formId) const
{
    // Rows without a form have no positive UIFormId and must not match. Of several rows for one
    // form the first counts.
    const auto fits = [formId](const Info& info) { return info.UIFormId > 0 && info.UIFormId == int(formId); };
    const auto row = std::ranges::find_if(Rows(), fits);
    return row == Rows().end() ? nullptr : &*row;
}

const QelFunctionUnlockInfo* QelCommonUnlockService::GetFunctionUnlockInfo(int infoId) const
{
    return QelGameEntryBase::DataTable->Find<QelFunctionUnlockInfo>(infoId);
}

bool QelCommonUnlockService::CheckFunctionUnLock(UIFormId formId) const
{
    const Info* info = CheckFunctionUnLockByInfo(formId);
    const Feature::Ask isPaidFor = Features::Of(formId).isPaidFor;
    // The row is required even of those who paid. isPaidFor is empty for features that can't be
    // paid for, hence the test before the call.
    return info && (CheckFunctionUnLock(*info) || (isPaidFor && isPaidFor()));
}

bool QelCommonUnlockService::CheckFunctionUnLock(const Info& info) const
{
    // Players of group B and the others have lists of their own. One open id is enough; an empty
    // list keeps the feature locked.
    const std::vector<int>& ids = QelPlayerService::Instance().IsB() ? info.UnlockId : info.AUnlockId;
    return std::ranges::any_of(ids, [this](int id) { return IsUnlock(id); });
}

// --- What introduces itself on the home page

const std::vector<const QelFunctionUnlockInfo*>& QelCommonUnlockService::CheckPopUIForm()
{
    // The result refers to this member, so it shrinks with OnIntroduced and is replaced by the
    // next call.
    TempOpenInfos.clear();
    for (const Info* info : FindCandidates()) {
        const auto isSameType = [info](const Info* other) { return other->UnlockType == info->UnlockType; };
        // One feature per UnlockType and round: the candidates come sorted, so the one with the
        // lowest Order takes the place.
        if (info->UnlockType == NeverPops || (info->UnlockType == NotAtStart && mIsInit) ||
            std::ranges::any_of(TempOpenInfos, isSameType))
            continue;
        TempOpenInfos.push_back(info);
        // Recorded when chosen, not when opened. A feature the player never gets to see in this
        // round has still used up its turn.
        AddFunctionUnlockData(info->Id());
        if (info->PopRuleType == OnceARun || info->PopRuleType == ByItsOwnRule)
            mOpenFormIds.insert(info->UIFormId);
        if (TempOpenInfos.size() == MostPopUps)
            break;
    }
    // The first round is over even if it chose nothing; NotAtStart rows and the rating form may
    // come from the next one on.
    mIsInit = false;
    return TempOpenInfos;
}

// In their order. Of those that share order and type, chance takes one.
std::vector<const QelFunctionUnlockInfo*> QelCommonUnlockService::FindCandidates() const
{
    std::vector<const Info*> sorted;
    for (const Info& info : Rows())
        sorted.push_back(&info);
    // Stable, so that rows of equal Order stay as the table has them.
    std::ranges::stable_sort(sorted, {}, &Info::Order);

    std::vector<std::vector<const Info*>> groups;
    for (const Info* info : sorted) {
        // Filtered before the draw, so chance can't fall on a feature that may not show and leave
        // its group empty-handed.
        if (!CanPop(*info))
            continue;
        // Rows a and b with order 1 and type 1, c with order 1 and type 2, d with order 2 and type
        // 2 make the groups {a, b}, {c} and {d}. CheckPopUIForm then drops d, because c already
        // has its type.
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
        chosen.push_back(Qel::QelMath::AnyOf(group));
    return chosen;
}

bool QelCommonUnlockService::CanPop(const Info& info) const
{
    if (mIsInit && info.UIFormId == int(UIFormId::RateForm))
        return false;
    const Feature::Ask isDue = Features::Of(UIFormId(info.UIFormId)).isDue;
    // This asks the overload for rows, which leaves payment out: a feature that is open only
    // because something was paid for doesn't introduce itself.
    return CheckFunctionUnLock(info) && (!isDue || isDue()) && CheckPopRule(info);
}

bool QelCommonUnlockService::CheckPopRule(const Info& info) const
{
    const QelFunctionUnLockData* data = FindFunctionUnlockData(info.Id());
    const Feature::Ask mayPop = Features::Of(UIFormId(info.UIFormId)).mayPop;
    // Without a record the first two rules say yes. A rule that isn't listed says no.
    switch (info.PopRuleType) {
    case OnceADay:
        return !data || !QelTimeUtils::IsToday(data->LastPopTime);
    case OnceEver:
        return !data || data->PopTimes == 0;
    case ByItsOwnRule:
        if (mayPop)
            return mayPop();
        // A feature with no rule of its own is treated as once a run.
        [[fallthrough]];
    case OnceARun:
        return !mOpenFormIds.contains(info.UIFormId);
    default:
        return false;
    }
}

bool QelCommonUnlockService::MayIntroduce(UIFormId formId) const
{
    const Info* info = CheckFunctionUnLockByInfo(formId);
    return info && CheckPopRule(*info);
}

bool QelCommonUnlockService::TryPopNewMainGuide() const
{
    return QelPlayerService::Instance().GetLevel() > 1 && QelNewGuideService::Instance().GetIsShowMainGuide();
}

void QelCommonUnlockService::TryPopUIForm(const Info& info)
{
    const auto formId = UIFormId(info.UIFormId);
    // Runs before the form opens, so whatever onPop prepares is in place by then.
    if (const Feature::Do onPop = Features::Of(formId).onPop)
        onPop();
    // Only a positive FormParam is handed on; 0 or less opens the form with an empty value.
    UIExtension::OpenUIForm(formId, info.FormParam > 0 ? Engine::Value(info.FormParam) : Engine::Value());
}

void QelCommonUnlockService::OnIntroduced(UIFormId formId)
{
    // Touches the queue only. The record was written in CheckPopUIForm and stays.
    std::erase_if(TempOpenInfos, [formId](const Info* info) { return info->UIFormId == int(formId); });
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
    // Looked up again for writing, since FindFunctionUnlockData gives a const pointer and a new
    // entry has only just been added.
    QelFunctionUnLockData& data = *std::ranges::find(mFunctionUnLockList, id, &QelFunctionUnLockData::LockID);
    data.LastPopTime = QelTimeUtils::CurrentTimeMillis();
    data.LastPopLevel = QelPlayerService::Instance().GetLevel();
    ++data.PopTimes;
    SaveData();
}

void QelCommonUnlockService::SaveData() const
{
    QelGameEntryBase::Setting->SetString(mFunctionUnlockStorageKey,
                                         Qel::QelModelBase::Serialization(mFunctionUnLockList));
}

}
