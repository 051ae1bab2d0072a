#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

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

}

void QelRankingService::InitData()
{
    InitRecord();
    InitPlaces();
    mUntilGrowth = mRules.DrawGrowthSeconds();
    CatchUp();

    if (QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelRankingService::UpdataTimes});
    ProfileChanged.Add({this, [this] {
                            const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
                            for (const auto& series : Series())
                                series->RefreshMyInfo();
                        }});
}

// --- From one ranking to the next

void QelRankingService::StartActivity()
{
    if (mRanking->EndTime == 0)
        ResetData();
}

void QelRankingService::ResetData()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    BeginRecord();
    mSinceOpponents = 0;
    mUntilGrowth = mRules.DrawGrowthSeconds();
    ResetPlaces();
}

void QelRankingService::SendAcEndReward()
{
    if (!IsActivityOver())
        return;
    QelRewardDataList rewards;
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        rewards = QelCommonService::MergeRewardRun(mPrizes.Settle(*this), TakeMilestones());
        Rewards::Add(rewards, UIFormId::RankingForm);
        ResetData();
    }
    RankingBegun.Push(this);
    Rewards::Show(rewards, UIFormId::RankingForm);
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
    for (const auto& series : Series())
        if (!series->UserCountIsMax() || series->SeriesInfo().Id() == mRanking->RankingSelectSeriesInfoId)
            series->RandomCreatUserData(mRules.DrawNewcomers(), &mNotices);
}

void QelRankingService::GrowScores()
{
    mUntilGrowth = mRules.DrawGrowthSeconds();
    mRanking.Change(
        [](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = QelTimeUtils::CurrentTimeMillis(); });
    for (const auto& series : Series())
        series->AddOpponentScores(mNotices);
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
    for (const auto& series : Series()) {
        if (IsActivityOpen())
            series->FillUp();
        series->AddOfflineScore(seconds);
    }
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = now; });
    RankingMoved.Push(this);
}

}
