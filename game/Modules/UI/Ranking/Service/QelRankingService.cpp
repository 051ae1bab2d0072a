/*
 * Leads the player from one ranking to the next and carries out what a gift of his changes. The
 * parts share the stored record mRanking and the rule row mRules.Score; InitData restores that
 * pair and BeginRecord replaces it, so the two match. A gift is paid first, then booked in the
 * record, and then milestones, series and places follow. Time comes in through UpdataTimes and
 * CatchUp, which let the opponents gain. Screens hear of it all through the pushed news.
 */
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/RegisteredTickets.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

int GuideStep()
{
    return QelRankingService::Instance().RankingStorageData().GuideIndex;
}

// What he has sent may still win prizes, and his tickets are good for nothing else.
bool HasGiftsOrTickets()
{
    return QelRankingService::Instance().RankingStorageData().UserInvestScore > 0 ||
           QelPlayerService::Instance().GetProp(PropEnumType::Ranking_Score) > 0;
}

void CountPopUp()
{
    const int score = QelRankingService::Instance().Rules().Score->Id();
    QelAnalyticsService::Instance().SendRanking_Enter("popup", score, GuideStep() <= 0);
}

// This feature is due from guide step 1 on and the one below it up to step 0, so the two are never
// due together.
const RegisteredFeature sFeature({.form = UIFormId::RankingForm,
                                  .isDue = [] { return GuideStep() > 0; },
                                  .onPop = CountPopUp,
                                  .isPaidFor = HasGiftsOrTickets,
                                  .start = [] { QelRankingService::Instance(); },
                                  .onGameResumed = [] { QelRankingService::Instance().CatchUp(); }});
const RegisteredFeature
    sFirstLook({.form = UIFormId::RankingOneGuideForm, .isDue = [] { return GuideStep() <= 0; }, .onPop = CountPopUp});

const RegisteredTickets sTickets([](int row) { return QelRankingService::Instance().CheckActivityOpen(row); });

const RegisteredFigures sFigures({
    {"Tips_conut", [] { return QelRankingService::Instance().RankingStorageData().Ranking_TotalScore; }},
    {"rank_count", [] { return QelRankingService::Instance().RankingStorageData().SendGift_Count; }},
});

}

void QelRankingService::InitData()
{
    mRules.Read();
    // Needs the tables that were just read. A stored record goes on with the row it was begun
    // with, so a running ranking keeps its rules; a new record has no such row yet and takes the
    // current one.
    mRules.Score = mRanking.IsNew() ? &mRules.GetCurRankingScoreInfo() : &mRules.ScoreOf(mRanking->RankingScoreInfoId);
    mPlaces.Read();
    mOpponents.WaitAnew();
    if (mRanking->GuideIndex > 0) // only newcomers begin one, so a record that lost its end would never go on
        StartActivity();
    CatchUp();

    if (QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelRankingService::UpdataTimes});
    // Name and head are copied into the list of a series with the player's first gift, so a
    // changed profile has to be written there again.
    ProfileChanged.Add({this, [this] {
                            const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
                            for (const auto& series : mPlaces.Series())
                                series->RefreshMyInfo();
                        }});
}

// --- From one ranking to the next

bool QelRankingService::IsActivityOpen() const
{
    return QelTimeUtils::CurrentTimeMillis() < mRanking->EndTime &&
           QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::RankingForm);
}

bool QelRankingService::IsActivityOver() const
{
    // At EndTime itself this is already true and IsActivityOpen false. With EndTime 0 both are
    // false: nothing has begun. The unlock isn't asked here, so a ranking can be over even while
    // its form is locked.
    return mRanking->EndTime > 0 && QelTimeUtils::CurrentTimeMillis() >= mRanking->EndTime;
}

QelRewardDataList QelRankingService::CheckActivityOpen(int extraScoreId) const
{
    const auto* extra = QelGameEntryBase::DataTable->Find<QelRankingExtraScoreInfo>(extraScoreId);
    return extra && IsActivityOpen() ? Rewards::Of(extra->RewardId) : QelRewardDataList();
}

std::int64_t QelRankingService::GetEndTime() const
{
    // Lasts at least one day. With a Rank_Activity_Day of 0 a new ranking would otherwise be over
    // the moment it begins.
    return QelTimeUtils::CurrentTimeMillis() + std::max(mRules.Rank_Activity_Day, 1) * Days::Day;
}

void QelRankingService::StartActivity()
{
    // A ranking that is over still has its EndTime, so it isn't replaced here and its rewards wait
    // for SendAcEndReward.
    if (mRanking->EndTime <= 0)
        ResetData();
}

void QelRankingService::ResetData()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    // Comes first because opponents and places refer to the same record and rules, and would
    // otherwise start from the row of the last ranking.
    BeginRecord();
    mOpponents.WaitAnew();
    mPlaces.Reset();
}

void QelRankingService::BeginRecord()
{
    mRules.Score = &mRules.GetCurRankingScoreInfo();
    // Ranking_TotalScore, SendGift_Count, GuideIndex and RankingSelectSeriesInfoId are left as
    // they are, since they outlast a single ranking.
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.RankingScoreInfoId = mRules.Score->Id();
        ranking.LastAddScoreTime = QelTimeUtils::CurrentTimeMillis();
        ranking.EndTime = GetEndTime();
        ranking.ClaimRewardId.clear();
        ranking.CompleteRewardId.clear();
        ranking.UserInvestScore = 0;
        ranking.TotalRank = -1;
        ranking.TotalRankIsUp = ranking.IsClaim = false;
        ranking.RankingSeriesInfoId = 0;
    });
}

void QelRankingService::SendAcEndReward()
{
    if (!IsActivityOver())
        return;
    QelRewardDataList rewards;
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        // Has to come before ResetData, which replaces EndTime and clears the score, the claims
        // and the places.
        rewards = QelCommonService::MergeRewardRun(mPrizes.Settle(mRanking->EndTime), mMilestones.TakeAll());
        Rewards::Add(rewards, UIFormId::RankingForm);
        ResetData();
    }
    // Stands outside the block, so rewards are booked and the next ranking has begun before a
    // listener looks at it.
    RankingBegun.Push(this);
    Rewards::Show(rewards, UIFormId::RankingForm);
}

// --- Gifts

QelRewardData QelRankingService::PriceOf(const QelRankingGiftInfo& gift) const
{
    const QelRewardDataList& price = Rewards::Of(gift.Cost);
    // The first entry of the Cost row is the whole price; further ones are ignored. An empty row
    // gives a default QelRewardData, which CanPay turns down when it has no prop.
    return price.empty() ? QelRewardData() : price.front();
}

bool QelRankingService::IsPresent(const QelRankingGiftInfo& gift) const
{
    // Compares addresses, so the gift has to be the very row in the rules' list and not a copy of
    // it. The list must not be empty at the Send step; at other steps front() isn't reached.
    return mRanking->GuideIndex == int(RankingStep::Send) &&
           &gift == GetRankRewardList(RankingRewardE::Rank_Gift).front();
}

bool QelRankingService::CanPay(const QelRewardData& price) const
{
    const QelPropInfo* prop = price.PropInfo();
    return prop && QelPlayerService::Instance().CheckIsCost(price.count, PropEnumType(prop->PropEnum));
}

bool QelRankingService::SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId)
{
    // Asked once and kept, because AddGuideIndex below moves the guide from 6 to 7, and from then
    // on the same gift would count as one to be paid.
    const bool isPresent = IsPresent(gift);
    const QelRewardData price = PriceOf(gift);
    if (!IsActivityOpen() || !(isPresent || CanPay(price)))
        return false;

    // Whatever can refuse the gift has been checked above. There is no early return from here on,
    // so a price is never taken without the score being booked.
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (isPresent)
        AddGuideIndex(int(RankingStep::Send));
    else
        price.Cost(UIFormId::RankingGiftForm);
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.RankingSeriesInfoId = seriesId;
        ranking.UserInvestScore += gift.GiftValue;
        ranking.Ranking_TotalScore += gift.GiftValue;
        ++ranking.SendGift_Count;
    });
    // Follows the booking, since the milestones refer to the same record and have to find the new
    // score in it.
    mMilestones.Reach();
    QelSeriesRankingData* series = mPlaces.Of(seriesId);
    // Without such a series the gift still counts for the player's own score and milestones; it
    // just enters no list, and statistics get an empty name.
    if (series)
        series->AddUserScoreData(gift.GiftValue, mNotices);
    mPlaces.Total(); // the home page tells of his place

    GameEntry::Analytics->UserSetData("tips_conut", std::to_string(mRanking->Ranking_TotalScore), true);
    QelAnalyticsService::Instance().SendRanking_Gift_Action(gift.Id(), true, series ? series->SeriesInfo().Name : "",
                                                            mRules.Score->Id());
    RankingScored.Push(this);
    MilestonesChanged.Push(this);
    return true;
}

void QelRankingService::SendClaimReward(const QelRankingGiftInfo& milestone)
{
    if (!mMilestones.IsDue(milestone))
        return;
    QelRewardDataList rewards;
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        rewards = mMilestones.Take(milestone);
        Rewards::Add(rewards, UIFormId::RankingForm);
    }
    // The reward form says that the ranking is over when it knows where the rewards come from.
    Rewards::Show(rewards, {}, Engine::Action::Unowned([] { MilestonesChanged.Push(nullptr); }));
}

// --- What the screens remember

void QelRankingService::SetCurSelectSeriesId(int seriesId)
{
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.RankingSelectSeriesInfoId = seriesId; });
}

void QelRankingService::SendRandomRankingSeriesInfoId(int seriesId)
{
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.RankingSeriesInfoId = seriesId; });
}

void QelRankingService::AddGuideIndex(int step)
{
    if (step != mRanking->GuideIndex)
        return;
    mRanking.Change([](QelRankingStorageData& ranking) { ++ranking.GuideIndex; });
    // Statistics get the step that was left, while GuideIndex already holds the next one.
    QelAnalyticsService::Instance().SendRanking_Guide(step, mRules.Score->Id());
    RankingGuideAdvanced.Push(this);
}

const QelRankingLevelInfo* QelRankingService::GetUserRankLv() const
{
    return mRules.BadgeOf(double(mRanking->Ranking_TotalScore));
}

// --- Opponents

void QelRankingService::UpdataTimes()
{
    // PassSecond isn't called while the ranking is closed, so the opponents don't get that second
    // at all.
    if (IsActivityOpen() && mOpponents.PassSecond())
        RankingMoved.Push(this);
}

void QelRankingService::CatchUp()
{
    // Unlike in UpdataTimes, the opponents are called even while the ranking is closed, and are
    // told so.
    if (mOpponents.CatchUp(IsActivityOpen()))
        RankingMoved.Push(this);
}

}
