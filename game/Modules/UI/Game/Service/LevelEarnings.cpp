/*
 * Settles what a finished level brings: gold, other rewards, photographs, task progress and the
 * move to the next level. OfChallenge and OfLevel first fill the level's QelGameSuccessData; Pay
 * then credits the player and writes the paid amounts back into it, and Collect requests the
 * photographs that it says are won. OfLevel alone goes on to Record, which moves the counter and
 * saves. Nothing here remembers that a level was paid, so each call pays again.
 */
#include "game/Modules/UI/Game/Service/LevelEarnings.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Game/Service/LevelRun.h"
#include "game/Modules/UI/Game/Service/LevelTuning.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include <algorithm>
#include <iterator>

namespace Lumara {

namespace {

int CommonInt(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key, 1);
}

bool IsGold(const QelRewardData& reward)
{
    // A reward without a row in the table is not gold, so Pay puts it among the other rewards.
    const QelPropInfo* prop = reward.PropInfo();
    return prop && PropEnumType(prop->PropEnum) == PropEnumType::Gold;
}

int GetAllRewardGold(const QelRewardDataList& rewards)
{
    int gold = 0;
    for (const QelRewardData& reward : rewards)
        gold += IsGold(reward) ? reward.count : 0;
    return gold;
}

// Members get more.
int GoldTimes(const QelGameSuccessData& result)
{
    constexpr int Most = 4;
    // A table value of 6 still gives members only 4 times the gold.
    return result.IsMember ? std::min(CommonInt("GameWin_VipGoldTimes"), Most) : 1;
}

void CountTasks(bool isFull)
{
    QelTaskService& tasks = QelTaskService::Instance();
    if (isFull) {
        tasks.AddTaskProgress(CommonTaskType::Task_ContinuousSuccess, 1);
        tasks.AddTaskProgress(CommonTaskType::Task_Pass_Level, 1);
    } else {
        tasks.TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    }
}

}

// IsMember and AdTimes are not set here and keep what the result holds; after Reset they are false
// and 1.
void LevelEarnings::OfChallenge(LevelRun& level)
{
    QelGameSuccessData& result = level.GameSuccessData;
    result.LevelType = LevelType::DAILY_CHALLENGE;
    result.RewardProgressType = RewardProgressType::RewardProgressType_ONE;
    // The only photo stands at place 0, which HasWon accepts just for a daily challenge, so
    // LevelType must be set before Collect.
    result.PhotoDatas = {level.mPhotoData};
    // Without battle data the list stays empty, and goods from an earlier result are not paid
    // again.
    result.GameRewards.clear();
    result.GamePiggyGold = LevelTuning::GetAddPiggyGold(true);
    DailyDareBattleData* battle = level.mDailyDareBattleData;
    if (battle) {
        result.Index = battle->Index;
        result.GameRewards = battle->Reward;
    }
    // The limit is the sum itself, so a challenge's gold is never cut.
    Pay(result, GetAllRewardGold(result.GameRewards));
    Collect(result);
    if (battle)
        battle->BattleSuccess(battle->Index, true);
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Pass_DayLevel, 1);
}

bool LevelEarnings::OfLevel(LevelRun& level, LevelChoice& levels, RewardProgressType progress, bool isBrokenOff)
{
    constexpr int GoldPropId = 20005; // the row of PropInfo in which levels pay
    QelGameSuccessData& result = level.GameSuccessData;
    result.LevelType = LevelType::NORMAL;
    // IsFull and HasWon read this, so it has to be set before the amounts are chosen and the
    // photographs collected.
    result.RewardProgressType = progress;
    result.PhotoDatas.clear();
    if (const QelPhotoMainData* chapter = level.Chapter())
        result.PhotoDatas = chapter->GetPhotoDataList();
    const bool isFull = result.IsFull();
    result.GameRewards = {{GoldPropId, LevelTuning::GetAddGold(isFull)}};
    result.GamePiggyGold = LevelTuning::GetAddPiggyGold(isFull);
    result.AdTimes = CommonInt(isFull ? "GameWin_AdTimes" : "GameFail_AdTimes");
    result.IsMember = QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_MainQuestRewards);

    CountTasks(isFull);
    Pay(result, LevelTuning::GetMaxAddGold(isFull));
    Collect(result);
    // A level that was broken off without a full win isn't counted at all. A full win after a loss
    // is reported as false, the same as a level that ended short of one.
    if (isFull || !isBrokenOff)
        QelWinningService::Instance().CalculateWinningNum(isFull && !result.IsAfterLoss());
    Record(level, levels, isFull);
    return isFull;
}

void LevelEarnings::OfVideo(int gold, const QelRewardDataList& tickets)
{
    QelPlayerService::Instance().AddProp(PropEnumType::Gold, gold);
    Rewards::Add(tickets, UIFormId::GameSuccessForm);
    QelAnalyticsService::Instance().SendEnterStageEvent("game_win_2");
}

// Needs GameRewards, GamePiggyGold and IsMember to be filled in. Gold and GamePiggyGold hold
// afterwards what was really credited.
void LevelEarnings::Pay(QelGameSuccessData& result, int mostGold)
{
    QelPlayerService& player = QelPlayerService::Instance();
    // The copy below appends, so rewards left from an earlier level would be paid once more.
    result.OtherRewards.clear();
    // Copies what is not gold; GameRewards itself stays whole, because the gold is summed from it
    // below.
    std::ranges::remove_copy_if(result.GameRewards, std::back_inserter(result.OtherRewards), IsGold);
    Rewards::Add(result.OtherRewards, UIFormId::DailyDareForm); // levels bring nothing but gold
    // The limit applies before the members' factor: 120 gold with a limit of 100 and a factor of 2
    // pays 200.
    result.Gold = std::min(GetAllRewardGold(result.GameRewards), mostGold) * GoldTimes(result);
    player.AddProp(PropEnumType::Gold, result.Gold);
    // If 50 are added and only 30 fit, the difference makes GamePiggyGold 30.
    const int before = player.GetProp(PropEnumType::PiggyGold);
    player.AddProp(PropEnumType::PiggyGold, result.GamePiggyGold);
    result.GamePiggyGold = player.GetProp(PropEnumType::PiggyGold) - before; // it may be full
}

void LevelEarnings::Collect(const QelGameSuccessData& result)
{
    int collected = 0;
    // The index is the place that HasWon asks for, so a null entry is passed over but still
    // counts. With RewardProgressType_ONE_TWO, places 1 and 2 are requested and collected is 2.
    for (std::size_t i = 0; i < result.PhotoDatas.size(); ++i) {
        if (!result.PhotoDatas[i] || !result.HasWon(int(i)))
            continue;
        result.PhotoDatas[i]->RequestCollect();
        ++collected;
    }
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Collect_PhotoVideo, collected);
    // The first entry is pushed even when no photograph was won.
    if (!result.PhotoDatas.empty())
        PhotoWon.Push(nullptr, result.PhotoDatas.front());
}

// A chapter that was won in part keeps the level on which that happened. The counter has moved on then, and waits for
// the next chapter.
void LevelEarnings::Record(LevelRun& level, LevelChoice& levels, bool isFull)
{
    // The chapter already has its level if it was won in part before. Say the counter was 7 then:
    // it went to 8, and the chapter kept row 7. A full win now must leave 8 alone, or a row would
    // be skipped.
    const bool hasLevel = levels.mMapLevelInfos.Has(level.ChapterLevelId());
    if (isFull) {
        levels.mGameData.mIsGuide = false;
        if (!hasLevel)
            levels.PassLevel();
        // Saves the end of the guide too, even where the counter stays; PassLevel alone doesn't
        // store it outside a round.
        levels.SaveData();
        // Only a full win raises the player's level, though a win in part moves the counter as
        // well.
        QelPlayerService::Instance().LevelUp();
    } else if (!hasLevel && level.GameSuccessData.RewardProgressType != RewardProgressType::RewardProgressType_NULL) {
        levels.PassLevel();
        levels.SaveData();
        // Storing the row is what makes hasLevel true at the next attempt, so that the counter
        // doesn't move twice for one chapter.
        if (level.Chapter() && level.mCurrentMapInfo)
            level.Chapter()->SaveLevelData(level.mCurrentMapInfo->Id());
    }
}

}
