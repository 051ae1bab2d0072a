#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include "engine/base/Numbers.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "kit/Tables.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

int GuideStep()
{
    return QelRankingService::Instance().RankingStorageData().GuideIndex;
}

void CountPopUp()
{
    const int score = QelRankingService::Instance().CurRankingScoreInfo().Id();
    QelAnalyticsService::Instance().SendRanking_Enter("popup", score, GuideStep() <= 0);
}

const RegisteredFeature sFeature({.form = UIFormId::RankingForm,
                                  .isDue = [] { return GuideStep() > 0; },
                                  .onPop = CountPopUp,
                                  .start = [] { QelRankingService::Instance(); },
                                  .onGameResumed = [] { QelRankingService::Instance().CatchUp(); }});
const RegisteredFeature
    sFirstLook({.form = UIFormId::RankingOneGuideForm, .isDue = [] { return GuideStep() <= 0; }, .onPop = CountPopUp});

const RegisteredFigures sFigures({
    {"Tips_conut", [] { return QelRankingService::Instance().RankingStorageData().Ranking_TotalScore; }},
    {"rank_count", [] { return QelRankingService::Instance().RankingStorageData().SendGift_Count; }},
});

void AddTo(QelRewardDataList& rewards, const QelRewardDataList& more)
{
    rewards = QelCommonService::MergeRewardRun(rewards, more);
}

bool Contains(const std::vector<int>& ids, int id)
{
    return std::ranges::find(ids, id) != ids.end();
}

}

void QelRankingService::InitData()
{
    mRules.Read();
    mRules.Score = mRanking.IsNew() ? &mRules.GetCurRankingScoreInfo() : &mRules.ScoreOf(mRanking->RankingScoreInfoId);
    for (const QelPhotoSeriesInfo& series : QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>())
        mSeries.push_back(std::make_unique<QelSeriesRankingData>(series, mRules));
    mMyTotalPlace = mRanking->TotalRank < mRules.Rank_TipCount ? mRanking->TotalRank : -1;
    mUntilGrowth = mRules.DrawGrowthSeconds();
    CatchUp();

    if (QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelRankingService::UpdataTimes});
    ProfileChanged.Add({this, [this] {
                            const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
                            for (const auto& series : mSeries)
                                series->RefreshMyInfo();
                        }});
}

// --- The ranking that runs

bool QelRankingService::IsActivityOpen() const
{
    return QelTimeUtils::CurrentTimeMillis() < mRanking->EndTime &&
           QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::RankingForm);
}

bool QelRankingService::IsActivityOver() const
{
    return mRanking->EndTime > 0 && QelTimeUtils::CurrentTimeMillis() >= mRanking->EndTime;
}

int QelRankingService::SecondsLeft() const
{
    return IsActivityOpen() ? int((mRanking->EndTime - QelTimeUtils::CurrentTimeMillis()) / 1000) : 0;
}

void QelRankingService::StartActivity()
{
    if (mRanking->EndTime == 0)
        ResetData();
}

std::int64_t QelRankingService::GetEndTime() const
{
    return QelTimeUtils::CurrentTimeMillis() + std::max(mRules.Rank_Activity_Day, 1) * OfferWindow::Day;
}

void QelRankingService::ResetData()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    mRules.Score = &mRules.GetCurRankingScoreInfo();
    mRanking.Change([&](QelRankingStorageData& ranking) {
        const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
        ranking.RankingScoreInfoId = mRules.Score->Id();
        ranking.LastAddScoreTime = now;
        ranking.EndTime = GetEndTime();
        ranking.ClaimRewardId.clear();
        ranking.CompleteRewardId.clear();
        ranking.UserInvestScore = 0;
        ranking.TotalRank = -1;
        ranking.TotalRankIsUp = ranking.IsClaim = false;
        ranking.RankingSeriesInfoId = 0;
    });
    mMyTotalPlace = -1;
    mMyTotalScore = 0;
    mSinceOpponents = 0;
    mUntilGrowth = mRules.DrawGrowthSeconds();
    for (const auto& series : mSeries)
        series->ResetData();
}

// --- Opponents

void QelRankingService::UpdataTimes()
{
    if (!IsActivityOpen())
        return;
    mLastSecond = QelTimeUtils::CurrentTimeMillis();
    const bool isRoomDue = ++mSinceOpponents >= mRules.Rank_RefreshList;
    const bool isGrowthDue = --mUntilGrowth < 0;
    if (!isRoomDue && !isGrowthDue)
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (isRoomDue)
        AddOpponents();
    if (isGrowthDue)
        GrowScores();
    RankingMoved.Push(this);
}

void QelRankingService::AddOpponents()
{
    mSinceOpponents = 0;
    for (const auto& series : mSeries)
        if (!series->UserCountIsMax() || series->SeriesInfo().Id() == mRanking->RankingSelectSeriesInfoId)
            series->RandomCreatUserData(Qel::QelMath::RandomRange(1, mRules.Rank_AddUser), &mNotices);
}

void QelRankingService::GrowScores()
{
    mUntilGrowth = mRules.DrawGrowthSeconds();
    mRanking.Change(
        [](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = QelTimeUtils::CurrentTimeMillis(); });
    for (const auto& series : mSeries)
        series->AddOpponentScores(mNotices);
}

// Whoever puts the clock back doesn't make a ranking longer, nor his opponents lazy.
void QelRankingService::CheckClock()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    if (mRanking->EndTime <= GetEndTime() && mRanking->LastAddScoreTime <= now)
        return;
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.EndTime = std::min(ranking.EndTime, GetEndTime());
        ranking.LastAddScoreTime = std::min(ranking.LastAddScoreTime, now);
    });
}

void QelRankingService::CatchUp()
{
    CheckClock();
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    const std::int64_t left = std::max(mRanking->LastAddScoreTime, mLastSecond);
    const double seconds = double(std::min(now, mRanking->EndTime) - left) / 1000;
    if (seconds < mRules.DrawGrowthSeconds()) // a look at another program or a video
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    for (const auto& series : mSeries) {
        if (IsActivityOpen())
            series->FillUp();
        series->AddOfflineScore(seconds);
    }
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = now; });
    RankingMoved.Push(this);
}

// --- Lists

const RankingUserData* QelRankingService::GetUserData(std::string_view id, int seriesId)
{
    const QelSeriesRankingData* series = GetSeriesRankingData(seriesId);
    return series ? series->GetUserData(id) : nullptr;
}

QelSeriesRankingData* QelRankingService::GetSeriesRankingData(int seriesId)
{
    const auto series =
        std::ranges::find_if(mSeries, [&](const auto& other) { return other->SeriesInfo().Id() == seriesId; });
    return series == mSeries.end() ? nullptr : series->get();
}

int QelRankingService::GetMyRankIndex(int seriesId)
{
    const QelSeriesRankingData* series = GetSeriesRankingData(seriesId);
    return series ? series->GetMyRankIndex() : -1;
}

const std::vector<QelRankRewardData>& QelRankingService::GetRewardRankList()
{
    // People who are in the rankings of several series are one here.
    mTotalList.clear();
    std::unordered_map<std::string_view, std::size_t> places;
    for (const auto& series : mSeries) {
        for (const RankingUserData& user : series->RankingStorage().RankingUserDataList) {
            const auto [place, isNew] = places.try_emplace(user.Id, mTotalList.size());
            if (isNew)
                mTotalList.push_back({user.Id, user.Name, user.Level, user.Head, 0, user.IsMe});
            mTotalList[place->second].TotalScore += user.Score();
        }
    }
    std::ranges::stable_sort(mTotalList, std::ranges::greater(), &QelRankRewardData::TotalScore);

    const auto me = std::ranges::find_if(mTotalList, &QelRankRewardData::IsMe);
    mMyTotalScore = me == mTotalList.end() ? 0 : me->TotalScore;
    if (me == mTotalList.end())
        return mTotalList;
    const int place = int(me - mTotalList.begin());
    mMyTotalPlace = place < mRules.Rank_TipCount ? place : -1;
    if (place != mRanking->TotalRank) {
        mRanking.Change([&](QelRankingStorageData& ranking) {
            ranking.TotalRankIsUp = ranking.TotalRank < 0 || place < ranking.TotalRank;
            ranking.TotalRank = place;
        });
    }
    return mTotalList;
}

// --- Gifts

const std::vector<const QelRankingGiftInfo*>& QelRankingService::Gifts() const
{
    return GetRankRewardList(RankingRewardE::Rank_Gift);
}

bool QelRankingService::IsPresent(const QelRankingGiftInfo& gift) const
{
    return mRanking->GuideIndex == GuidePresentStep && &gift == Gifts().front();
}

QelRewardData QelRankingService::PriceOf(const QelRankingGiftInfo& gift) const
{
    const QelRewardDataList& price = Rewards::Of(gift.Cost);
    return price.empty() ? QelRewardData() : price.front();
}

bool QelRankingService::SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId)
{
    const bool isPresent = IsPresent(gift);
    const QelRewardData price = PriceOf(gift);
    const QelPropInfo* prop = price.PropInfo();
    const bool canPay =
        isPresent || (prop && QelPlayerService::Instance().CheckIsCost(price.count, PropEnumType(prop->PropEnum)));
    if (!IsActivityOpen() || !canPay)
        return false;

    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (isPresent)
        AddGuideIndex(GuidePresentStep);
    else
        price.Cost(UIFormId::RankingGiftForm);
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.RankingSeriesInfoId = seriesId;
        ranking.UserInvestScore += gift.GiftValue;
        ranking.Ranking_TotalScore += gift.GiftValue;
        ++ranking.SendGift_Count;
        ReachMilestones(ranking);
    });
    QelSeriesRankingData* series = GetSeriesRankingData(seriesId);
    if (series)
        series->AddUserScoreData(gift.GiftValue, mNotices);
    GetRewardRankList(); // the home page tells of his place

    GameEntry::Analytics->UserSetData("tips_conut", std::to_string(mRanking->Ranking_TotalScore), true);
    QelAnalyticsService::Instance().SendRanking_Gift_Action(gift.Id(), true, series ? series->SeriesInfo().Name : "",
                                                            mRules.Score->Id());
    RankingScored.Push(this);
    MilestonesChanged.Push(this);
    return true;
}

// --- Milestones

const std::vector<const QelRankingGiftInfo*>& QelRankingService::Milestones() const
{
    return GetRankRewardList(RankingRewardE(mRules.Score->ProgRewardType));
}

void QelRankingService::ReachMilestones(QelRankingStorageData& ranking) const
{
    const std::vector<const QelRankingGiftInfo*>& milestones = Milestones();
    for (std::size_t i = 0; i < milestones.size(); ++i) {
        const QelRankingGiftInfo& milestone = *milestones[i];
        if (milestone.GiftValue > ranking.UserInvestScore || Contains(ranking.CompleteRewardId, milestone.Id()))
            continue;
        ranking.CompleteRewardId.push_back(milestone.Id());
        QelAnalyticsService::Instance().SendRanking_Milestone(int(i), "Complete", mRules.Score->Id());
    }
}

bool QelRankingService::IsReached(const QelRankingGiftInfo& milestone) const
{
    return Contains(mRanking->CompleteRewardId, milestone.Id());
}

bool QelRankingService::IsClaimed(const QelRankingGiftInfo& milestone) const
{
    return Contains(mRanking->ClaimRewardId, milestone.Id());
}

void QelRankingService::SendClaimReward(const QelRankingGiftInfo& milestone)
{
    if (!IsReached(milestone) || IsClaimed(milestone))
        return;
    const QelRewardDataList& rewards = Rewards::Of(milestone.Reward);
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        mRanking.Change([&](QelRankingStorageData& ranking) { ranking.ClaimRewardId.push_back(milestone.Id()); });
        Rewards::Add(rewards, UIFormId::RankingForm);
    }
    const auto place = std::ranges::find(Milestones(), &milestone) - Milestones().begin();
    QelAnalyticsService::Instance().SendRanking_Milestone(int(place), "Claim", mRules.Score->Id());
    // The reward form says that the ranking is over when it knows where the rewards come from.
    Rewards::Show(rewards, {}, {this, [this] { MilestonesChanged.Push(this); }});
}

// --- The end

const std::vector<const QelRankingGiftInfo*>& QelRankingService::PlaceRewards(RankingTypeE list) const
{
    const std::size_t set = list == RankingTypeE::HostRanking ? 0 : 1;
    const std::vector<int>& types = mRules.Score->RankRewardType;
    return GetRankRewardList(RankingRewardE(set < types.size() ? types[set] : 0));
}

void QelRankingService::SendAcEndReward()
{
    if (!IsActivityOver())
        return;
    QelRewardDataList rewards;
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        AddTotalReward(rewards);
        AddSeriesRewards(rewards);
        ChangeTickets(rewards);
        Rewards::Add(rewards, UIFormId::RankingForm);
        ResetData();
    }
    RankingBegun.Push(this);
    Rewards::Show(rewards, UIFormId::RankingForm);
}

void QelRankingService::AddTotalReward(QelRewardDataList& rewards)
{
    GetRewardRankList();
    if (mMyTotalScore > mHighlights->TotalScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.TotalScore = mMyTotalScore;
            best.TotalRank = mMyTotalPlace;
            best.TotalTime = mRanking->EndTime;
        });
    }
    const auto& places = PlaceRewards(RankingTypeE::TipRanking);
    if (mMyTotalPlace >= 0 && mMyTotalPlace < int(places.size()))
        AddTo(rewards, Rewards::Of(places[std::size_t(mMyTotalPlace)]->Reward));
    QelAnalyticsService::Instance().SendRanking_Settle("All", mMyTotalPlace < 0 ? mRules.Rank_TipCount : mMyTotalPlace,
                                                       mRules.Score->Id());
}

void QelRankingService::AddSeriesRewards(QelRewardDataList& rewards)
{
    const auto& places = PlaceRewards(RankingTypeE::HostRanking);
    int bestScore = 0, bestPlace = -1;
    for (const auto& series : mSeries) {
        series->GetUserDataList(); // nobody may have looked since the last gift, so places could be old ones
        const int place = series->GetMyRankIndex();
        if (const RankingUserData* me = series->Me(); me && me->Score() > bestScore) {
            bestScore = me->Score();
            bestPlace = place;
        }
        if (place >= 0 && place < int(places.size()))
            AddTo(rewards, Rewards::Of(places[std::size_t(place)]->Reward));
        QelAnalyticsService::Instance().SendRanking_Settle(
            series->SeriesInfo().Name, place < 0 ? mRules.Rank_UserCount : place, mRules.Score->Id());
    }
    if (bestScore > mHighlights->OneScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.OneScore = bestScore;
            best.OneRank = bestPlace;
            best.OneTime = mRanking->EndTime;
        });
    }
}

// Designers may let tickets turn into gold with the end of a ranking; at -1 the player keeps them.
void QelRankingService::ChangeTickets(QelRewardDataList& rewards) const
{
    const float rate = QelCommonService::Instance().GetCommonValue("Rank_Ticket_Convert").ToFloat();
    if (rate == -1)
        return;
    QelPlayerService& player = QelPlayerService::Instance();
    const int gold = Engine::TruncateToInt(double(rate * float(player.GetProp(PropEnumType::Ranking_Score))));
    player.SetProp(PropEnumType::Ranking_Score, 0);
    if (gold < 1)
        return;
    const auto isGold = [](const QelRewardData& reward) {
        const QelPropInfo* prop = reward.PropInfo();
        return prop && PropEnumType(prop->PropEnum) == PropEnumType::Gold;
    };
    const auto other = std::ranges::find_if(rewards, isGold);
    if (other != rewards.end())
        other->count += gold;
    else if (const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::Gold))
        rewards.emplace_back(prop->Id(), gold);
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
    QelAnalyticsService::Instance().SendRanking_Guide(step, mRules.Score->Id());
    RankingGuideAdvanced.Push(this);
}

QelRewardDataList QelRankingService::CheckActivityOpen(int extraScoreId)
{
    const auto* extra = QelGameEntryBase::DataTable->Find<QelRankingExtraScoreInfo>(extraScoreId);
    return extra && IsActivityOpen() ? Rewards::Of(extra->RewardId) : QelRewardDataList();
}

// --- What the player's profile shows

const QelRankingLevelInfo* QelRankingService::GetUserRankLv() const
{
    const double score = double(mRanking->Ranking_TotalScore);
    const QelRankingLevelInfo* reached = nullptr;
    for (const QelRankingLevelInfo& level : QelGameEntryBase::DataTable->All<QelRankingLevelInfo>()) {
        if (reached && level.Exp > score)
            break;
        reached = &level;
    }
    return reached;
}

const QelRankingLevelInfo* QelRankingService::GetRankLv(int level) const
{
    const auto& levels = QelGameEntryBase::DataTable->All<QelRankingLevelInfo>();
    return levels.empty() ? nullptr : &levels[std::size_t(std::clamp(level, 0, int(levels.size()) - 1))];
}

int QelRankingService::Rank_UserCount()
{
    return QelCommonService::Instance().GetIntCommonValue("Rank_UserCount");
}

int QelRankingService::Rank_TipCount()
{
    return QelCommonService::Instance().GetIntCommonValue("Rank_TipCount");
}

}
