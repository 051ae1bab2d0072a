/*
 * Runs the challenge from day to day: it turns the week, books battles, records wins, pays rewards
 * and applies the weekly pass. What a day still owes is not stored but derived from the week's
 * pass and the day's claim, so whoever pays must also raise the claim. A battle and an order both
 * carry the Monday of their week, and so still reach it after it has ended. Changes end in
 * DailyDareChanged, from which views redraw themselves.
 */
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

#include "engine/base/Format.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/DailyDare/Service/DareDraw.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const RegisteredSeller<QelDailyDareService> sSeller{"DailyDare", UIFormId::DailyDareForm};
const RegisteredFeature sFeature({.form = UIFormId::DailyDareForm,
                                  .onPop = [] { QelAnalyticsService::Instance().SendChallengeEnter("popup"); },
                                  .isPaidFor = [] { return QelDailyDareService::Instance().IsBuyPass(); },
                                  .start = [] { QelDailyDareService::Instance().Init(); },
                                  .onLevelUp = [] { QelDailyDareService::Instance().LevelUpStarPreLoad(); }});

int CommonInt(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key);
}

}

// The table of days is read first, because BeginDay may have to pay an old week and looks up its
// rewards there.
void QelDailyDareService::InitData()
{
    ReadDays();
    BeginDay();
    MidnightPassed.Add({this, &QelDailyDareService::BeginDay});
}

// Runs at the start, at each midnight, and from OnSold if that comes first, so it must do no harm
// when it runs twice on one day.
void QelDailyDareService::BeginDay()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (mWeeks.IsOver()) {
        // The old week is paid while it is still the current one; Turn then puts it away with its
        // claims already raised.
        mWeeks.Change([this](Week& week) { PayRest(week); });
        mWeeks.Turn([this](Week& week) { FillWeek(week); });
    } else {
        mWeeks.Change([this](Week& week) { FillWeek(week); });
    }
    ResumePass();
    // Apart from the turn of the week, since the count of battles starts again each day. The
    // stored time keeps a restart on the same day from giving battles back.
    if (!Qel::QelTimeUtils::IsToday(mWeeks->StartTime)) {
        mWeeks.Change([](Week& week) {
            week.BattleCount = 0;
            week.StartTime = Qel::QelTimeUtils::CurrentTimeMillis();
        });
    }
    LevelUpStarPreLoad();
    ShowRedPoint();
    DailyDareChanged.Push(this);
}

// Its week wasn't over yet.
void QelDailyDareService::ResumePass()
{
    // A pass with an hour or less to go doesn't open the week any more. One bought twice reaches
    // into the next week and is taken up here after the turn.
    if (!IsBuyPass() && mPass->End() > Qel::QelTimeUtils::CurrentTimeMillis() + Days::Hour)
        mWeeks.Change([](Week& week) { week.IsBuy = true; });
}

void QelDailyDareService::ShowRedPoint() const
{
    const Slot* today = GetData(GetCurrentDayOfWeek());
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
    // The limit comes from a table and may drop below what was already played: 6 battles under a
    // limit of 5 leave 0, not -1.
    return std::max(BattleLimit() - mWeeks->BattleCount, 0);
}

bool QelDailyDareService::IsFree(int index) const
{
    const Slot* slot = GetData(index);
    // Without the pass only today's photograph can be free; past days cost a video even if they
    // have free battles left.
    return IsBuyPass() || (slot && index == GetCurrentDayOfWeek() && slot->FreeBattleCount > 0);
}

// A photograph that no day has is played as Monday's, and wins no day.
DailyDareBattleData* QelDailyDareService::GetDailyDareBattleData(const QelPhotoData* photo)
{
    const Slot* slot = GetData(photo);
    if (!slot)
        Qel::QelDebug::Error(Engine::Format("errer :: cannot find PhotoInfoId:{0}", photo->PhotoInfoId()));
    const int index = slot ? slot->Index : 0;
    // There is one battle record, so the next booking overwrites what an earlier pointer shows.
    // Photograph, week, reward and pass are noted as they are now, because all of them may change
    // before the battle ends.
    mBattle.PhotoId = photo->PhotoInfoId();
    mBattle.Index = index;
    mBattle.Week = mWeeks->WeekStartTime;
    mBattle.LevelList = DareDraw::Levels(*mDailyDareDatas.at(std::size_t(index)).Info);
    mBattle.Reward = RewardOf(*mWeeks, slot ? *slot : Slot());
    mBattle.IsPassReward = IsBuyPass();
    mBattle.BattleSuccess = {this, &QelDailyDareService::BattleSuccessBack};
    // The battle is counted when it is booked, not when it ends, so giving up doesn't bring it
    // back. One paid for with a video also lowers the day's free count.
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
        // If the day has been given another photograph in the meantime, the win doesn't count for
        // it.
        if (slot.PhotoId != mBattle.PhotoId)
            return;
        slot.IsBattle = true;
        // The claim records what the battle's own reward covered. If the pass was bought during
        // the battle, the claim becomes Free and the pass part stays due. The larger value is
        // kept, so that winning again without the pass can't lower All to Free.
        slot.Claim = std::max(slot.Claim, mBattle.IsPassReward ? DailyDareRewardType::All : DailyDareRewardType::Free);
        // The days of a week that is over can't be tapped any more, so what is still due is paid
        // at once.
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

QelRewardDataList QelDailyDareService::RewardOf(const Week& week, const Slot& slot) const
{
    const QelDailyDareData& day = mDailyDareDatas.at(std::size_t(slot.Index));
    // An unclaimed day brings the free or the merged list, depending on the pass. One claimed as
    // Free brings only the high list, and only with the pass. After All nothing is left.
    if (slot.Claim == DailyDareRewardType::None)
        return week.IsBuy ? day.MergedRewardData : day.FreeRewardData;
    return week.IsBuy && slot.Claim == DailyDareRewardType::Free ? day.HighRewardData : QelRewardDataList();
}

QelRewardDataList QelDailyDareService::GetDailyRewardData(int index) const
{
    const Slot* slot = GetData(index);
    return slot ? RewardOf(*mWeeks, *slot) : QelRewardDataList();
}

bool QelDailyDareService::IsRewardDue(int index) const
{
    const Slot* slot = GetData(index);
    // The win has to be checked here, since RewardOf also lists what a day would bring if it were
    // won.
    return slot && slot->IsBattle && !RewardOf(*mWeeks, *slot).empty();
}

void QelDailyDareService::SendReward(int index)
{
    if (!IsRewardDue(index))
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    // Taken before the claim is raised; afterwards the same question would give an empty list.
    const QelRewardDataList rewards = GetDailyRewardData(index);
    mWeeks.Change([index](Week& week) { week.List[index].Claim = DailyDareRewardType::All; });
    Rewards::Give(rewards, UIFormId::DailyDareForm);
    DailyDareChanged.Push(this);
}

// Whoever has the pass needn't have tapped each day before the week ends.
void QelDailyDareService::PayRest(Week& week)
{
    // Must run inside a Change of the week, or the raised claims aren't stored. With the pass each
    // won day ends at All, so a second run over the same week finds nothing to pay.
    QelRewardDataList rewards;
    for (Slot& slot : week.List) {
        if (!slot.IsBattle)
            continue;
        rewards = QelCommonService::MergeRewardRun(rewards, RewardOf(week, slot));
        slot.Claim = week.IsBuy ? DailyDareRewardType::All : slot.Claim;
    }
    Rewards::Add(rewards, UIFormId::DailyDareForm);
    // Added to what is there, as several weeks may be paid before the player sees any of it.
    mOfLastWeek = QelCommonService::MergeRewardRun(mOfLastWeek, rewards);
}

void QelDailyDareService::ShowLastWeek()
{
    // The list is emptied as it is handed over, so the same rewards are shown only once.
    Rewards::Show(std::exchange(mOfLastWeek, {}), UIFormId::SevenDaysTaskForm); // under the same words as there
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

// It is for the week that runs, or the next one that isn't paid for yet. If it was ordered in an earlier one, what was
// won then is paid, too.
void QelDailyDareService::OnSold(const ShopOrder& order)
{
    const auto monday = order.Promised<std::int64_t>();
    // The week has to be turned before anything is booked, or the purchase would land in the one
    // that is over.
    if (mWeeks.IsOver())
        BeginDay(); // midnight has just passed
    ResumePass();   // the date was put right since then
    // IsBuy is set before PayRest, which otherwise would find no pass rewards. If that week is
    // forgotten, only the current one gains.
    if (monday != mWeeks->WeekStartTime)
        mWeeks.Change(monday, [this](Week& earlier) {
            earlier.IsBuy = true;
            PayRest(earlier);
        });
    const std::int64_t end = mWeeks->WeekEndTime;
    // Has to come before IsBuy is set below, which would make each purchase look like a second
    // one. In a week not yet paid for, the pass runs to its end on Sunday; in one already paid
    // for, to the Sunday after, or a week beyond the end it has.
    mPass.Change([&](RenewedTime& pass) { pass.Renew(IsBuyPass() ? std::max(pass.End(), end) + Days::Week : end); });
    mWeeks.Change([](Week& week) { week.IsBuy = true; });
    DailyDareChanged.Push(this);
}

void QelDailyDareService::OnSeen(const ShopOrder& order)
{
    // Only an order from an earlier week has made OnSold pay for days that are over.
    if (order.Promised<std::int64_t>() != mWeeks->WeekStartTime)
        ShowLastWeek();
}

}
