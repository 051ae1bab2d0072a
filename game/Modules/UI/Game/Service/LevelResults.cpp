/*
 * Settles a level once it is over and remembers, while it still runs, how far it has come. Note
 * keeps the reward progress in the stored record, and both Win and PayLastRun empty that record
 * before they pay, so that the same progress isn't paid from both. Win leaves its outcome in the
 * GameSuccessData of the shared LevelRun and pushes LevelEnded with it, while Fail pushes
 * LevelEnded with null.
 */
#include "game/Modules/UI/Game/Service/LevelResults.h"

#include "engine/time/Clock.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Game/Service/LevelEarnings.h"
#include "game/Modules/UI/Game/Service/LevelRun.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include <cmath>

namespace Lumara {

// --- While it goes on

void LevelResults::Note(RewardProgressType progress)
{
    // Daily challenges are never recorded, so PayLastRun only has chapter levels to deal with. The
    // last test spares a Set when a change of power has brought no new progress.
    if (mLevel.IsDaily() || !mLevel.mPhotoData || !mLevel.mCurrentMapInfo || progress == mReached->Progress)
        return;
    mReached.Set({mLevel.mPhotoData->PhotoInfoId(), mLevel.mCurrentMapInfo->Id(), progress});
}

bool LevelResults::PayLastRun()
{
    // A copy, because Forget() empties the record while its ids are still needed below.
    const ReachedStages reached = *mReached;
    if (reached.Progress == RewardProgressType::RewardProgressType_NULL)
        return false;
    Forget(); // first: what goes wrong below mustn't do so at every start
    mLevel.mPhotoData = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, reached.PhotoId);
    if (!mLevel.mPhotoData)
        return false;
    mLevel.mCurrentMapInfo = mLevels.GetLevelMapInfo(mLevels.mGameData.mLevelId, reached.LevelId);
    mLevel.GameSuccessData.Reset();
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, mLevel.mPhotoData}); // whose streak it is
    constexpr bool IsBrokenOff = true;
    LevelEarnings::OfLevel(mLevel, mLevels, reached.Progress, IsBrokenOff);
    return true;
}

// --- At its end

void LevelResults::PayChallenge()
{
    QelGameSuccessData& result = mLevel.GameSuccessData;
    // IsSuccess doubles as the mark that this challenge has been paid: when Win comes here after
    // an earlier PayChallenge, nothing is paid again.
    if (result.IsSuccess)
        return;
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    result.Reset();
    LevelEarnings::OfChallenge(mLevel);
    result.IsSuccess = true;
}

void LevelResults::Win(RewardProgressType progress, GameRestartType restartType)
{
    QelGameSuccessData& result = mLevel.GameSuccessData;
    Forget();
    if (mLevel.IsDaily()) {
        PayChallenge();
    } else {
        result.Reset();
        result.GameRestartType = restartType;
        // True only for a level won in full. A part win still pushes LevelEnded with its result,
        // but IsSuccess is false there and no level end event is sent.
        result.IsSuccess = LevelEarnings::OfLevel(mLevel, mLevels, progress);
    }
    if (result.IsSuccess)
        SendLevelEnd(true);
    LevelEnded.Push(nullptr, &result);
}

void LevelResults::Fail()
{
    LevelEnded.Push(nullptr, nullptr);
    QelWinningService::Instance().CalculateWinningNum(false);
    if (mLevel.IsDaily()) {
        if (DailyDareBattleData* battle = mLevel.mDailyDareBattleData)
            battle->BattleSuccess(battle->Index, false);
        mLevel.mDailyDareBattleData = nullptr;
    }
    SendLevelEnd(false);
    UIExtension::OpenUIForm(UIFormId::GameFailForm, mLevel.mCurrentLevelType);
    QelTaskService::Instance().TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
}

void LevelResults::SendLevelEnd(bool isSuccess) const
{
    const bool isDaily = mLevel.IsDaily();
    const int level = isDaily || !mLevel.mCurrentMapInfo ? 0 : mLevel.mCurrentMapInfo->Id();
    // End_Time_Required holds the moment when play began: begun at 100 and ended at 163.4 makes
    // 63.4 seconds, sent as 63.
    const float seconds = float(Engine::Clock::Time()) - mLevel.End_Time_Required;
    QelAnalyticsService::Instance().SendLevelEndEvent(std::to_string(level), std::nearbyint(seconds), isSuccess,
                                                      isDaily ? "Daily" : "Main");
}

}
