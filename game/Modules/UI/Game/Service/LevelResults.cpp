#include "game/Modules/UI/Game/Service/LevelResults.h"

#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/LevelEarnings.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include <cmath>

namespace Lumara {

using Qel::QelGameEntryBase;

void LevelResults::SetCurrentPower(float power)
{
    LevelScore::SetCurrentPower(power);
    const RewardProgressType progress = GetRewardProgress();
    if (IsOver() || IsDaily() || !mPhotoData || !mCurrentMapInfo || progress == mReached->Progress)
        return;
    mReached.Set({mPhotoData->PhotoInfoId(), mCurrentMapInfo->Id(), progress});
}

void LevelResults::PayLastRun()
{
    const ReachedStages reached = *mReached;
    if (reached.Progress == RewardProgressType::RewardProgressType_NULL)
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    mReached.Set({}); // first: what goes wrong below mustn't do so at every start
    mPhotoData = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, reached.PhotoId);
    if (!mPhotoData)
        return;
    mCurrentMapInfo = GetLevelMapInfo(mGameData.mLevelId, reached.LevelId);
    GameSuccessData.Reset();
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, mPhotoData}); // whose streak it is
    constexpr bool IsBrokenOff = true;
    LevelEarnings::OfLevel(*this, reached.Progress, IsBrokenOff);
    CountGame();
}

void LevelResults::PayChallenge()
{
    if (GameSuccessData.IsSuccess)
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    GameSuccessData.Reset();
    LevelEarnings::OfChallenge(*this);
    GameSuccessData.IsSuccess = true;
}

bool LevelResults::ShowGameSuccess(const Engine::Value& restartType)
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting); // the win counts in all records or in none
    mReached.Set({});
    if (IsDaily()) {
        PayChallenge();
    } else {
        GameSuccessData.Reset();
        if (const auto* type = restartType.Find<GameRestartType>())
            GameSuccessData.GameRestartType = *type;
        GameSuccessData.IsSuccess = LevelEarnings::OfLevel(*this, GetRewardProgress());
    }
    mGameStatus = GameEnumStatus::GameWin;
    if (GameSuccessData.IsSuccess)
        SendLevelEnd(true);
    LevelEnded.Push(nullptr, &GameSuccessData);
    ClearCurrent();
    CountGame();
    return GameSuccessData.IsSuccess;
}

void LevelResults::ShowGameFail()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    mGameStatus = GameEnumStatus::GameFail;
    LevelEnded.Push(nullptr, nullptr);
    CountGame();
    QelWinningService::Instance().CalculateWinningNum(false);
    ClearCurrent();
    if (IsDaily()) {
        if (DailyDareBattleData* battle = mDailyDareBattleData)
            battle->BattleSuccess(battle->Index, false);
        mDailyDareBattleData = nullptr;
    }
    SendLevelEnd(false);
    UIExtension::OpenUIForm(UIFormId::GameFailForm, mCurrentLevelType);
    QelTaskService::Instance().TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
}

void LevelResults::ShowGameOver(const Engine::Value& restartType)
{
    mGameStatus = GameEnumStatus::GameLose;
    ClearCurrent();
    UIExtension::OpenUIForm(UIFormId::GameReviveForm, restartType);
    LevelEnded.Push(nullptr, nullptr);
}

void LevelResults::CountGame()
{
    ++GameCount;
    QelGameEntryBase::Setting->SetInt(mGameCountKey, GameCount);
}

void LevelResults::SendLevelEnd(bool isSuccess) const
{
    const int level = IsDaily() || !mCurrentMapInfo ? 0 : mCurrentMapInfo->Id();
    const float seconds = float(Engine::Clock::Time()) - End_Time_Required;
    QelAnalyticsService::Instance().SendLevelEndEvent(std::to_string(level), std::nearbyint(seconds), isSuccess,
                                                      IsDaily() ? "Daily" : "Main");
}

}
