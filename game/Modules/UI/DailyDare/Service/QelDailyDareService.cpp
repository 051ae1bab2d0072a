#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

#include "engine/base/Format.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/DailyDare/Service/DareDraw.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Localization.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const RegisteredSeller<QelDailyDareService> sSeller;
const RegisteredFeature sFeature({.form = UIFormId::DailyDareForm,
                                  .onPop = [] { QelAnalyticsService::Instance().SendChallengeEnter("popup"); },
                                  .start = [] { QelDailyDareService::Instance().Init(); },
                                  .onLevelUp = [] { QelDailyDareService::Instance().PreLoadPhotos(); }});

int CommonInt(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key);
}

const QelRewardData& PriceOfPhoto()
{
    static const QelRewardData none;
    const QelRewardSerializeData* price =
        QelCommonService::Instance().RewardSerializeData(CommonInt("DailyBattle_RefreshCostId"));
    return price && !price->mRewardList.empty() ? price->mRewardList.front() : none;
}

}

void QelDailyDareService::InitData()
{
    for (const QelDailyDareInfo& row : QelGameEntryBase::DataTable->All<QelDailyDareInfo>())
        mDailyDareDatas.emplace_back(row);
    BeginDay();
    MidnightPassed.Add({this, &QelDailyDareService::BeginDay});
}

// --- Days and weeks

void QelDailyDareService::BeginDay()
{
    const Kit::Settings::Step step(*QelGameEntryBase::Setting);
    if (mWeeks.IsOver()) {
        mWeeks.Change([this](Week& week) { PayRest(week); });
        mWeeks.Turn([this](Week& week) { BeginWeek(week); });
    }
    if (!Qel::QelTimeUtils::IsToday(Qel::QelTimeUtils::MillisToDateTime(mWeeks->StartTime))) {
        mWeeks.Change([](Week& week) {
            week.BattleCount = 0;
            week.StartTime = Qel::QelTimeUtils::CurrentTimeMillis();
        });
    }
    PreLoadPhotos();
    ShowRedPoint();
    DailyDareChanged.Push(this);
}

void QelDailyDareService::BeginWeek(Week& week) const
{
    for (const QelDailyDareData& day : mDailyDareDatas) {
        Slot slot;
        slot.PhotoId = DareDraw::Photo(week);
        slot.Index = day.Info->Id();
        week.List.Add(slot);
    }
}

const QelDailyDareService::Slot* QelDailyDareService::GetData(int index) const
{
    const auto slot = std::ranges::find(mWeeks->List, index, &Slot::Index);
    return slot == mWeeks->List.end() ? nullptr : &*slot;
}

const QelDailyDareService::Slot* QelDailyDareService::GetData(const QelPhotoData* photo) const
{
    const auto slot = std::ranges::find(mWeeks->List, photo ? photo->PhotoInfoId() : 0, &Slot::PhotoId);
    return slot == mWeeks->List.end() ? nullptr : &*slot;
}

QelPhotoData* QelDailyDareService::PhotoOf(int index) const
{
    const Slot* slot = GetData(index);
    return slot ? QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Daily, slot->PhotoId) : nullptr;
}

void QelDailyDareService::PreLoadPhotos() const
{
    if (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::DailyDareForm))
        return;
    for (const Slot& slot : mWeeks->List)
        QelPhotoService::Instance().PreLoadPhoto(PhotoOf(slot.Index), 0);
}

void QelDailyDareService::ShowRedPoint() const
{
    const Slot* today = GetData(Today());
    const bool isWaiting = today && !today->IsBattle && today->FreeBattleCount > 0;
    QelRedPointService::Instance().SetRedPointCount(RedPointType::DailyDare_RedPoint, isWaiting);
}

// --- Battles

int QelDailyDareService::BattleLimit() const
{
    return CommonInt("DailyBattle_BattleCount");
}

int QelDailyDareService::BattlesLeft() const
{
    return std::max(BattleLimit() - mWeeks->BattleCount, 0);
}

bool QelDailyDareService::IsFree(int index) const
{
    const Slot* slot = GetData(index);
    return IsBuyPass() || (slot && index == Today() && slot->FreeBattleCount > 0);
}

// A photograph that no day has brings nothing but itself.
DailyDareBattleData* QelDailyDareService::GetDailyDareBattleData(const QelPhotoData* photo)
{
    const Slot* slot = GetData(photo);
    if (!slot)
        Qel::QelDebug::Error(Engine::Format("no day has the photograph {0}", photo->PhotoInfoId()));
    const int index = slot ? slot->Index : 0;
    mBattle.PhotoId = photo->PhotoInfoId();
    mBattle.Index = index;
    mBattle.Week = mWeeks->WeekStartTime;
    mBattle.LevelList = DareDraw::Levels(*mDailyDareDatas.at(std::size_t(index)).Info);
    mBattle.Reward = slot ? RewardOf(*mWeeks, *slot) : std::vector<QelRewardData>();
    mBattle.IsPassReward = IsBuyPass();
    mBattle.BattleSuccess = {this, &QelDailyDareService::BattleSuccessBack};
    if (slot)
        mWeeks.Change([index](Week& week) {
            --week.List[index].FreeBattleCount;
            ++week.BattleCount;
        });
    ShowRedPoint();
    return &mBattle;
}

// The week may have ended in the middle of the battle. It belongs to the day on which it was begun.
void QelDailyDareService::BattleSuccessBack(int index, bool isSuccess)
{
    const auto win = [this, index](Week& week) {
        Slot& slot = week.List[index];
        if (slot.PhotoId != mBattle.PhotoId)
            return;
        slot.IsBattle = true;
        slot.Claim = std::max(slot.Claim, mBattle.IsPassReward ? DailyDareRewardType::All : DailyDareRewardType::Free);
        if (mWeeks->WeekStartTime != mBattle.Week)
            PayRest(week);
    };
    if (isSuccess) {
        mWeeks.Change(mBattle.Week, win);
        mBattle.Reward.clear(); // it may be played once more
    }
    ShowRedPoint();
    DailyDareChanged.Push(this);
}

// --- What a day brings

std::vector<QelRewardData> QelDailyDareService::RewardOf(const Week& week, const Slot& slot) const
{
    const QelDailyDareData& day = mDailyDareDatas.at(std::size_t(slot.Index));
    if (slot.Claim == DailyDareRewardType::None)
        return week.IsBuy ? day.MergedRewardData : day.FreeRewardData;
    return week.IsBuy && slot.Claim == DailyDareRewardType::Free ? day.HighRewardData : std::vector<QelRewardData>();
}

std::vector<QelRewardData> QelDailyDareService::GetDailyRewardData(int index) const
{
    const Slot* slot = GetData(index);
    return slot ? RewardOf(*mWeeks, *slot) : std::vector<QelRewardData>();
}

bool QelDailyDareService::IsRewardDue(int index) const
{
    const Slot* slot = GetData(index);
    return slot && slot->IsBattle && !RewardOf(*mWeeks, *slot).empty();
}

void QelDailyDareService::SendReward(int index)
{
    if (!IsRewardDue(index))
        return;
    const Kit::Settings::Step step(*QelGameEntryBase::Setting);
    const std::vector<QelRewardData> rewards = GetDailyRewardData(index);
    mWeeks.Change([index](Week& week) { week.List[index].Claim = DailyDareRewardType::All; });
    Rewards::Give(rewards, UIFormId::DailyDareForm);
    DailyDareChanged.Push(this);
}

// Whoever has the pass needn't have tapped each day before the week ends.
void QelDailyDareService::PayRest(Week& week)
{
    std::vector<QelRewardData> rewards;
    for (Slot& slot : week.List) {
        if (!slot.IsBattle)
            continue;
        rewards = QelCommonService::MergeRewardRun(rewards, RewardOf(week, slot));
        slot.Claim = week.IsBuy ? DailyDareRewardType::All : slot.Claim;
    }
    Rewards::Add(rewards, UIFormId::DailyDareForm);
    mOfLastWeek = QelCommonService::MergeRewardRun(mOfLastWeek, rewards);
}

void QelDailyDareService::ShowLastWeek()
{
    Rewards::Show(std::exchange(mOfLastWeek, {}), UIFormId::DailyDareForm);
}

// --- Another photograph

int QelDailyDareService::RefreshPrice() const
{
    return PriceOfPhoto().count / (IsBuyPass() ? 2 : 1);
}

void QelDailyDareService::SendRefreshPhoto(int index)
{
    const QelPhotoData* before = PhotoOf(index);
    const std::string tip = QelGameEntryBase::Localization->GetString("PopView.NotEnoughDiamond.Tips");
    if (!before || !QelShopService::Instance().CheckCost(RefreshPrice(), PropEnumType::Diamond, {}, tip))
        return;
    QelAnalyticsService::Instance().SendChallRefresh(before->EventName());
    const Kit::Settings::Step step(*QelGameEntryBase::Setting);
    PriceOfPhoto().Cost(UIFormId::DailyDareForm, IsBuyPass() ? 2 : 1);
    mWeeks.Change([index](Week& week) {
        week.List[index].PhotoId = DareDraw::Photo(week);
        week.BattleCount = 0;
    });
    constexpr int Soon = 10;
    QelPhotoService::Instance().PreLoadPhoto(PhotoOf(index), Soon);
    DarePhotoChanged.Push(this);
}

// --- The weekly pass

QelShopData* QelDailyDareService::ShopData() const
{
    return QelShopService::Instance().GetShopData(CommonInt("WeeklyOffer_Id"));
}

bool QelDailyDareService::Sells(int shopId) const
{
    return shopId == CommonInt("WeeklyOffer_Id");
}

void QelDailyDareService::OnSold(QelShopData&)
{
    mWeeks.Change([](Week& week) { week.IsBuy = true; });
    DailyDareChanged.Push(this);
}

}
