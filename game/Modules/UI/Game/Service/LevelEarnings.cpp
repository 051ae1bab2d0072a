#include "game/Modules/UI/Game/Service/LevelEarnings.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Settings.h"

namespace Lumara {

void LevelEarnings::OfChallenge(QelGameService& game)
{
    QelGameSuccessData& result = game.GameSuccessData;
    result.LevelType = LevelType::DAILY_CHALLENGE;
    result.RewardProgressType = RewardProgressType::RewardProgressType_ONE;
    result.PhotoDatas = {game.mPhotoData};
    result.GameRewards.clear();
    if (DailyDareBattleData* battle = game.mDailyDareBattleData) {
        result.Index = battle->Index;
        result.GameRewards = battle->Reward;
        battle->BattleSuccess(battle->Index, true);
    }
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Pass_DayLevel, 1);
    result.GamePiggyGold = game.GetAddPiggyGold(true);
}

bool LevelEarnings::OfLevel(QelGameService& game)
{
    constexpr int GoldPropId = 20005; // the row of PropInfo in which levels pay
    QelGameSuccessData& result = game.GameSuccessData;
    result.LevelType = game.mCurrentLevelType;
    result.RewardProgressType = game.GetRewardProgress(); // before the win is written down, which may change it
    const bool isFull = result.RewardProgressType >= RewardProgressType::RewardProgressType_THREE;
    result.PhotoDatas.clear();
    if (const QelPhotoMainData* chapter = game.Chapter())
        result.PhotoDatas = chapter->GetPhotoDataList();
    result.GameRewards = {{GoldPropId, game.GetAddGold(isFull)}};
    result.GamePiggyGold = game.GetAddPiggyGold(isFull);

    QelTaskService& tasks = QelTaskService::Instance();
    if (isFull) {
        tasks.AddTaskProgress(CommonTaskType::Task_ContinuousSuccess, 1);
        tasks.AddTaskProgress(CommonTaskType::Task_Pass_Level, 1);
    } else {
        tasks.TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    }
    Record(game, isFull);
    return isFull;
}

// A chapter that was won in part keeps the level on which that happened. The counter has moved on then, and waits for
// the next chapter.
void LevelEarnings::Record(QelGameService& game, bool isFull)
{
    const Kit::Settings::Step step(*Qel::QelGameEntryBase::Setting); // the win counts in all records or in none
    const bool hasLevel = game.ChapterLevelId() > 0;
    if (isFull) {
        game.mGameData.mIsGuide = false;
        if (!hasLevel)
            game.PassLevel();
        game.SaveData();
        QelPlayerService::Instance().LevelUp();
    } else if (!hasLevel && game.GameSuccessData.RewardProgressType != RewardProgressType::RewardProgressType_NULL) {
        game.PassLevel();
        game.SaveData();
        if (game.Chapter() && game.mCurrentMapInfo)
            game.Chapter()->SaveLevelData(game.mCurrentMapInfo->Id());
    }
}

}
