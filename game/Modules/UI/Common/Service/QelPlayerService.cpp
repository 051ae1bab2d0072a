/*
 * Changes and reads the amounts in mUserData, which InitData has to load before the other calls
 * make sense. The adding and setting calls pick a branch by kind: gold, diamonds, piggy gold and a
 * few others have fields of their own, the rest goes to PropStock. They end in Finish, which sends
 * the news and saves. Spent gold and diamonds are also counted, and tasks and analytics are told
 * along the way. The level has calls of its own, and is one of the things by which IsB decides.
 */
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

#include "engine/base/Numbers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/Control/QelImageListToAB.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Data/NotNegative.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/PropStock.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <cmath>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

void TellCommonProperties()
{
    QelAnalyticsService::Instance().SendDynamicCommonProperties();
}

void AddTask(CommonTaskType task, int amount)
{
    QelTaskService::Instance().AddTaskProgress(task, amount);
}

const QelPropCostData& Spent()
{
    return QelPlayerService::Instance().PropCostData();
}

// Functions instead of values, because this object is built while the program starts, before
// InitData has loaded the numbers.
const RegisteredFigures sFigures({
    {"Total_gold_use", [] { return Spent().Cumulative_Gold_Cost; }},
    {"Day_gold_use", [] { return Spent().Day_Gold_Cost; }},
    {"Total_gem_use", [] { return Spent().Cumulative_Diamond_Cost; }},
    {"Day_gem_use", [] { return Spent().Day_Diamond_Cost; }},
    {"Total_login_count", [] { return Spent().User_AddLoginDay; }},
    {"Gold", [] { return QelPlayerService::Instance().GetGold(); }},
    {"Diamond", [] { return QelPlayerService::Instance().GetProp(PropEnumType::Diamond); }},
    {"Level_Max", [] { return QelPlayerService::Instance().GetLevel(); }},
    {"login_no_time", [] { return QelPlayerService::Instance().GetLastLoginDays(); }},
});

}

void QelPlayerService::InitData()
{
    InitPropCostData();
    InitUserData();
    SaveData();

    // The remote value goes before the one from the common values, which is only read where the
    // remote one is missing. Until mABChangelevel is set here it is 0, and a player of whatever
    // level would have reached it.
    const Qel::QelGroup* remote = QelGameEntryBase::QelConfig->RemoteConfigDic().Find("a2b");
    mABChangelevel = remote ? remote->Int() : QelCommonService::Instance().GetIntCommonValue("MainLevel_ChageAB_Level");
    Qel::QelImageListToAB::IsB = {this, &QelPlayerService::IsB};
}

// --- Getting and spending

void QelPlayerService::AddProp(PropEnumType kind, int count, std::string_view, bool isPush)
{
    switch (kind) {
    case PropEnumType::Gold:
        AddGold(float(count));
        AddTask(CommonTaskType::Task_Obtain_Coin_Amout, count);
        break;
    case PropEnumType::Diamond:
        AddDiamond(count);
        break;
    case PropEnumType::PiggyGold:
        // Widened before the sum, so that a count near the limit of int can't overflow;
        // SetPiggyGold then cuts the result to size.
        SetPiggyGold(std::int64_t(mUserData.PiggyBGold) + count);
        break;
    case PropEnumType::NoAds:
        // A positive count adds one, whatever its size: 3 raises mNoAds by 1, while 0 or -1 leave
        // it alone.
        if (count > 0)
            AddNoAds();
        break;
    case PropEnumType::SevenDaysScore:
        // This score isn't written to mUserData; it is passed on as task progress.
        AddTask(CommonTaskType::Task_SevenDaysTaskScore_Amout, count);
        break;
    case PropEnumType::Ranking_Score:
        mUserData.mRanking_Score = NotNegative(std::int64_t(mUserData.mRanking_Score) + count);
        break;
    default:
        PropStock::Add(mUserData, kind, count);
    }
    Finish(kind, isPush);
}

void QelPlayerService::AddProp(PropEnumType kind, float count, std::string_view, bool isPush)
{
    // The argument's type picks the overload: 5.0f diamonds add nothing here, though Finish still
    // sends the news and saves. NaN is kept out because no later price check against it could
    // succeed.
    if (kind == PropEnumType::Gold && std::isfinite(count)) {
        AddGold(count);
        AddTask(CommonTaskType::Task_Obtain_Coin_Amout, Engine::RoundToInt(count));
    }
    Finish(kind, isPush);
}

void QelPlayerService::AddGold(float amount)
{
    mUserData.mGold = NotNegative(mUserData.mGold + amount);
    // Spending comes in as a negative amount and is counted as a positive one: -30 is taken off
    // mGold, and CountGold gets 30.
    if (amount < 0)
        CountGold(-amount);
    TellCommonProperties();
}

void QelPlayerService::AddDiamond(int count)
{
    mUserData.mDiamond = NotNegative(std::int64_t(mUserData.mDiamond) + count);
    // Negated in 64 bits, since the lowest int has no positive counterpart in 32.
    if (count < 0)
        CountDiamonds(-std::int64_t(count));
    TellCommonProperties();
    AddTask(CommonTaskType::Task_Obtain_Diamond_Amout, count);
}

void QelPlayerService::SetPiggyGold(std::int64_t value)
{
    const int most = QelPiggyService::Instance().mPiggy_Maxmum_gold_coins;
    // With a maximum of 1000, 1200 becomes 1000 and -5 becomes 0. A negative maximum is treated as
    // 0, so the upper bound never lies below the lower one.
    mUserData.PiggyBGold = std::min(NotNegative(value), std::max(most, 0));
    GameEntry::Analytics->UserSetData("user_jar", mUserData.PiggyBGold, true);
}

void QelPlayerService::AddNoAds()
{
    mUserData.mNoAds = NotNegative(std::int64_t(mUserData.mNoAds) + 1);
    QelAdService::Instance().CloseAllReward();
    GameEntry::Platform->SetAdBlockingStatus(true);
}

void QelPlayerService::Finish(PropEnumType kind, bool isPush)
{
    // Keeping the news back doesn't keep the change from being saved.
    if (isPush)
        PropChanged.Push(this, kind);
    SaveData();
}

// --- Setting

void QelPlayerService::SetProp(PropEnumType kind, int value, bool isPush)
{
    // Setting counts no spending and moves no task: diamonds set from 100 to 40 don't count as 60
    // spent.
    switch (kind) {
    case PropEnumType::Diamond:
        mUserData.mDiamond = NotNegative(std::int64_t(value));
        TellCommonProperties();
        break;
    case PropEnumType::PiggyGold:
        SetPiggyGold(value);
        break;
    case PropEnumType::Ranking_Score:
        mUserData.mRanking_Score = NotNegative(std::int64_t(value));
        break;
    default:
        PropStock::Set(mUserData, kind, value);
    }
    Finish(kind, isPush);
}

void QelPlayerService::SetProp(PropEnumType kind, float value, bool isPush)
{
    if (kind == PropEnumType::Power && std::isfinite(value))
        mUserData.mPower = value;
    if (kind == PropEnumType::Gold && std::isfinite(value)) {
        mUserData.mGold = NotNegative(value);
        TellCommonProperties();
    }
    Finish(kind, isPush);
}

// --- Reading

int QelPlayerService::GetProp(PropEnumType kind) const
{
    switch (kind) {
    case PropEnumType::Diamond:
        return mUserData.mDiamond;
    case PropEnumType::PiggyGold:
        return mUserData.PiggyBGold;
    case PropEnumType::NoAds:
        return mUserData.mNoAds;
    case PropEnumType::Ranking_Score:
        return mUserData.mRanking_Score;
    default:
        return PropStock::Owned(mUserData, kind);
    }
}

float QelPlayerService::GetPropByFloat(PropEnumType kind) const
{
    if (kind == PropEnumType::Gold)
        return mUserData.mGold;
    return kind == PropEnumType::Power ? mUserData.mPower : 0;
}

int QelPlayerService::GetPropFreeNum(PropEnumType kind) const
{
    return PropStock::Free(mUserData, kind);
}

bool QelPlayerService::CheckIsCost(int demand, PropEnumType kind) const
{
    // Gold is compared with its fraction, so 99.5 doesn't pay for 100. Other kinds go through
    // GetProp, which leaves the free ones out.
    return kind == PropEnumType::Gold ? mUserData.mGold >= float(demand) : GetProp(kind) >= demand;
}

// --- Levels

bool QelPlayerService::IsB() const
{
    // In GM mode the GM service alone decides. Otherwise a deep link or an attribution is enough
    // at whatever level; without them the level must reach mABChangelevel, so with 20 the answer
    // is no at 19 and yes at 20.
    if (QelGameEntryBase::QelConfig->IsGM())
        return QelGMService::Instance().IsB();
    return GameEntry::Platform->IsDeepLink() || GameEntry::Platform->IsAttributionB() ||
           mUserData.mLevel >= mABChangelevel;
}

void QelPlayerService::LevelUp()
{
    mUserData.mLevel = NotNegative(std::int64_t(mUserData.mLevel) + 1);
    // Saved before the features run, so they meet the new level, and it is kept even if one of
    // them fails.
    SaveData();
    Features::Run(&Feature::onLevelUp);
    PropChanged.Push(this, PropEnumType::Level);
    TellCommonProperties();

    const bool isGM = QelGameEntryBase::QelConfig->IsGM();
    // IsB doesn't look at the level in GM mode, so reaching mABChangelevel is handed on to the GM
    // service here, unless that one says B already.
    if (isGM && !QelGMService::Instance().IsB() && mUserData.mLevel >= mABChangelevel)
        QelGMService::Instance().SetCP(true);
}

void QelPlayerService::AddLevelUp(int count)
{
    if (!QelGameEntryBase::QelConfig->IsGM())
        return;
    // The count may be negative, and the level stops at 1: 5 and -10 make -5, NotNegative turns
    // that into 0, and max lifts it to 1. The features run once below, however many levels were
    // added.
    mUserData.mLevel = std::max(1, NotNegative(std::int64_t(mUserData.mLevel) + count));
    Finish(PropEnumType::Level, true);
    Features::Run(&Feature::onLevelUp);
}

}
