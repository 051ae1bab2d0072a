#include "game/Modules/UI/Common/Service/QelPlayerService.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/Control/QelImageListToAB.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <cmath>

using Engine::Format;
using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr std::int64_t MillisPerHour = 3'600'000;

// The props of the board are counted twice, and using one is a task of its own.
struct BoardProp
{
    PropEnumType kind;
    int QelUserData::*owned;
    int QelUserData::*free;
    CommonTaskType useTask;
    const char* property; // what statistics call the number of owned ones, if they want it
};

using U = QelUserData;
using P = PropEnumType;
using T = CommonTaskType;
const BoardProp sBoardProps[] = {
    {P::ClearItem, &U::ClearItem, &U::ClearItemFreeNumber, T::Task_Use_ClearItem, "user_prop2"},
    {P::MagicItem, &U::MagicItem, &U::MagicItemFreeNumber, T::Task_Use_MagicItem, "user_prop3"},
    {P::FreezeItem, &U::FreezeItem, &U::FreezeItemFreeNumber, T::Task_Use_FreezeItem, "user_prop1"},
    {P::ShuffleItem, &U::ShuffleItem, &U::ShuffleItemFreeNumber, T::Task_Use_ShuffleItem, "user_prop4"},
    {P::RocketItem, &U::RocketItem, &U::RocketItemFreeNumber, T::Task_Use_RocketItem, nullptr},
    {P::ClockItem, &U::ClockItem, &U::ClockItemFreeNumber, T::Task_Use_ClockItem, nullptr},
};

const BoardProp* FindBoardProp(PropEnumType kind)
{
    for (const BoardProp& prop : sBoardProps) {
        if (prop.kind == kind)
            return &prop;
    }
    return nullptr;
}

int NotNegative(std::int64_t value)
{
    return int(std::clamp<std::int64_t>(value, 0, std::numeric_limits<int>::max()));
}

float NotNegative(float value)
{
    return std::clamp(value, 0.f, std::numeric_limits<float>::max());
}

template <class T>
void Tell(const char* property, const T& value)
{
    GameEntry::Analytics->UserSetData(property, value, true);
}

void TellCommonProperties()
{
    QelAnalyticsService::Instance().SendDynamicCommonProperties();
}

void AddTask(CommonTaskType task, int amount)
{
    QelTaskService::Instance().AddTaskProgress(task, amount);
}

std::string MakeName()
{
    return Format("Player{0:D4}", int(QelTimeUtils::CurrentTimeMillis() % 10'000));
}

bool IsNewDay(std::int64_t since)
{
    return QelTimeUtils::GetDayDifference(since, QelTimeUtils::CurrentTimeMillis()) > 0;
}

const QelPropCostData& Spent()
{
    return QelPlayerService::Instance().PropCostData();
}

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

// --- The start

void QelPlayerService::InitData()
{
    InitPropCostData();
    InitUserData();
    SaveData();

    const Qel::QelGroup* remote = QelGameEntryBase::QelConfig->RemoteConfigDic().Find("a2b");
    mABChangelevel = remote ? remote->Int() : QelCommonService::Instance().GetIntCommonValue("MainLevel_ChageAB_Level");
    Qel::QelImageListToAB::IsB = {this, &QelPlayerService::IsB};
}

void QelPlayerService::InitPropCostData()
{
    if (QelGameEntryBase::Setting->HasSetting(mPropCostStorageKey)) {
        mPropCostData = QelGameEntryBase::Setting->GetObject<QelPropCostData>(mPropCostStorageKey);
        if (!IsNewDay(mPropCostData.CurrTime))
            return;
        RollDay();
        mPropCostData.User_AddLoginDay = NotNegative(std::int64_t(mPropCostData.User_AddLoginDay) + 1);
    }
    Tell("total_login_count", mPropCostData.User_AddLoginDay);
    KeepPropCost();
}

void QelPlayerService::InitUserData()
{
    mUserData = QelGameEntryBase::Setting->GetObject<QelUserData>(mPlayerStorageKey);
    if (mUserData.mLevel <= 0) { // there is none, or none that can be read
        CreateUserData();
        Tell("channel", GameEntry::Platform->GetChannel());
        return;
    }
    if (mUserData.mName.empty()) {
        mUserData.mName = MakeName();
        mUserData.mHeadIndex = 1;
        mUserData.mRanking_Score = 0;
    }
    if (mUserData.mHeadIndex == 0)
        mUserData.mHeadIndex = 1;
    mUserData.mLastLoginTime = std::exchange(mUserData.mLastLoginTime2, QelTimeUtils::CurrentTimeMillis());

    GameEntry::Platform->SetAdBlockingStatus(mUserData.mNoAds > 0);
    if (mUserData.mNoAds > 0)
        QelAdService::Instance().CloseAllReward();
}

void QelPlayerService::CreateUserData()
{
    // Nothing is taken for granted here: a player who starts with nothing would stay so.
    const auto number = [](const std::string& key) {
        return QelCommonService::Instance().GetCommonValue("New_Player_" + key).ToInt();
    };
    mUserData = {};
    mUserData.mGold = float(number("Gold"));
    mUserData.mDiamond = number("Diamond");
    for (const BoardProp& prop : sBoardProps) {
        const std::string name(Engine::NameOf(prop.kind));
        mUserData.*prop.owned = number(name + "Num");
        mUserData.*prop.free = number(name + "Free");
    }
    mUserData.mLevel = 1;
    mUserData.mName = MakeName();
    mUserData.mCreateTime = mUserData.mLastLoginTime2 = QelTimeUtils::CurrentTimeMillis();
}

// --- Storing

void QelPlayerService::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mPlayerStorageKey, mUserData);
    QelGameEntryBase::Setting->Save();
}

void QelPlayerService::SavePropData()
{
    KeepPropCost();
    QelGameEntryBase::Setting->Save();
}

// Reaches the disk together with the player's record: what was spent and what is left must never disagree.
void QelPlayerService::KeepPropCost()
{
    QelGameEntryBase::Setting->SetObject(mPropCostStorageKey, mPropCostData);
}

void QelPlayerService::Finish(PropEnumType kind, bool isPush)
{
    if (isPush)
        PropChanged.Push(this, kind);
    SaveData();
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
        SetPiggyGold(std::int64_t(mUserData.PiggyBGold) + count);
        break;
    case PropEnumType::NoAds:
        if (count > 0)
            AddNoAds();
        break;
    case PropEnumType::SevenDaysScore:
        AddTask(CommonTaskType::Task_SevenDaysTaskScore_Amout, count);
        break;
    case PropEnumType::Ranking_Score:
        mUserData.mRanking_Score = NotNegative(std::int64_t(mUserData.mRanking_Score) + count);
        break;
    default:
        AddBoardProp(kind, count);
    }
    Finish(kind, isPush);
}

void QelPlayerService::AddProp(PropEnumType kind, float count, std::string_view, bool isPush)
{
    if (kind == PropEnumType::Gold && std::isfinite(count)) {
        AddGold(count);
        AddTask(CommonTaskType::Task_Obtain_Coin_Amout, Engine::RoundToInt(count));
    }
    Finish(kind, isPush);
}

void QelPlayerService::AddGold(float amount)
{
    mUserData.mGold = NotNegative(mUserData.mGold + amount);
    if (amount < 0) {
        if (IsNewDay(mPropCostData.CurrTime))
            RollDay();
        mPropCostData.Day_Gold_Cost -= amount;
        mPropCostData.Cumulative_Gold_Cost -= amount;
        KeepPropCost();
        Tell("total_gold_use", Format("{0}", mPropCostData.Cumulative_Gold_Cost));
        Tell("24h_gold_use", Format("{0}", mPropCostData.Day_Gold_Cost));
    }
    TellCommonProperties();
}

void QelPlayerService::AddDiamond(int count)
{
    mUserData.mDiamond = NotNegative(std::int64_t(mUserData.mDiamond) + count);
    if (count < 0) {
        if (IsNewDay(mPropCostData.CurrTime))
            RollDay();
        mPropCostData.Day_Diamond_Cost = NotNegative(std::int64_t(mPropCostData.Day_Diamond_Cost) - count);
        mPropCostData.Cumulative_Diamond_Cost =
            NotNegative(std::int64_t(mPropCostData.Cumulative_Diamond_Cost) - count);
        KeepPropCost();
        Tell("total_gem_use", mPropCostData.Cumulative_Diamond_Cost);
        Tell("24h_gem_use", mPropCostData.Day_Diamond_Cost);
    }
    TellCommonProperties();
    AddTask(CommonTaskType::Task_Obtain_Diamond_Amout, count);
}

void QelPlayerService::SetPiggyGold(std::int64_t value)
{
    const int most = QelPiggyService::Instance().mPiggy_Maxmum_gold_coins;
    mUserData.PiggyBGold = std::min(NotNegative(value), std::max(most, 0));
    Tell("user_jar", mUserData.PiggyBGold);
}

void QelPlayerService::AddNoAds()
{
    mUserData.mNoAds = NotNegative(std::int64_t(mUserData.mNoAds) + 1);
    QelAdService::Instance().CloseAllReward();
    GameEntry::Platform->SetAdBlockingStatus(true);
}

void QelPlayerService::AddBoardProp(PropEnumType kind, int count)
{
    const BoardProp* prop = FindBoardProp(kind);
    if (!prop)
        return;
    if (count < 0 && mUserData.*prop->free > 0)
        mUserData.*prop->free = NotNegative(std::int64_t(mUserData.*prop->free) + count);
    else
        mUserData.*prop->owned = NotNegative(std::int64_t(mUserData.*prop->owned) + count);
    if (count < 0) {
        AddTask(CommonTaskType::Task_Use_Prop, 1);
        AddTask(prop->useTask, 1);
    }
    if (prop->property)
        Tell(prop->property, mUserData.*prop->owned);
}

void QelPlayerService::RollDay()
{
    mPropCostData.Day_Gold_Cost = 0;
    mPropCostData.Day_Diamond_Cost = 0;
    mPropCostData.CurrTime = QelTimeUtils::CurrentTimeMillis();
}

// --- Setting

void QelPlayerService::SetProp(PropEnumType kind, int value, bool isPush)
{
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
    default: // rockets and clocks are only ever won and used
        if (const BoardProp* prop = FindBoardProp(kind); prop && prop->property) {
            mUserData.*prop->owned = NotNegative(std::int64_t(value));
            Tell(prop->property, mUserData.*prop->owned);
        }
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

void QelPlayerService::SetName(std::string name)
{
    mUserData.mName = std::move(name);
    SaveData();
    PushUserInfo();
}

void QelPlayerService::SetHead(int index)
{
    mUserData.mHeadIndex = index;
    SaveData();
    PushUserInfo();
}

void QelPlayerService::PushUserInfo()
{
    ProfileChanged.Push(this);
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
        const BoardProp* prop = FindBoardProp(kind);
        return prop ? mUserData.*prop->owned : 0;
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
    const BoardProp* prop = FindBoardProp(kind);
    return prop ? mUserData.*prop->free : 0;
}

bool QelPlayerService::CheckIsCost(int demand, PropEnumType kind) const
{
    return kind == PropEnumType::Gold ? mUserData.mGold >= float(demand) : GetProp(kind) >= demand;
}

int QelPlayerService::GetLoginDays() const
{
    return QelTimeUtils::GetDayDifference(mUserData.mCreateTime, QelTimeUtils::CurrentTimeMillis());
}

int QelPlayerService::GetLastLoginDays() const
{
    if (mUserData.mLastLoginTime == 0)
        return 0;
    return int((QelTimeUtils::CurrentTimeMillis() - mUserData.mLastLoginTime) / MillisPerHour);
}

bool QelPlayerService::IsB() const
{
    if (QelGameEntryBase::QelConfig->IsGM())
        return QelGMService::Instance().IsB();
    return GameEntry::Platform->IsDeepLink() || GameEntry::Platform->IsAttributionB() ||
           mUserData.mLevel >= mABChangelevel;
}

// --- Levels

void QelPlayerService::LevelUp()
{
    mUserData.mLevel = NotNegative(std::int64_t(mUserData.mLevel) + 1);
    SaveData();
    Features::Run(&Feature::onLevelUp);
    PropChanged.Push(this, PropEnumType::Level);
    TellCommonProperties();

    const bool isGM = QelGameEntryBase::QelConfig->IsGM();
    if (isGM && !QelGMService::Instance().IsB() && mUserData.mLevel >= mABChangelevel)
        QelGMService::Instance().SetCP(true);
}

void QelPlayerService::AddLevelUp(int count)
{
    if (!QelGameEntryBase::QelConfig->IsGM())
        return;
    mUserData.mLevel = std::max(1, NotNegative(std::int64_t(mUserData.mLevel) + count));
    Finish(PropEnumType::Level, true);
    Features::Run(&Feature::onLevelUp);
}

}
