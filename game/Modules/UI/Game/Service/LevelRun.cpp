/*
 * Finds the row of the level table and sets the clock for a photograph, one way for chapter levels
 * and another for daily challenges. BeginLevel has to come first, because it sets the photograph
 * and the level type on which the rest relies. In a daily challenge TakeBoard moves
 * mCurrentMapInfo from board to board, while the clock is set once for all boards together.
 */
#include "game/Modules/UI/Game/Service/LevelRun.h"

#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

#include <algorithm>

namespace Lumara {

QelPhotoMainData* LevelRun::Chapter() const
{
    return mPhotoData ? mPhotoData->GetPhotoMainData() : nullptr;
}

int LevelRun::ChapterLevelId() const
{
    const QelPhotoMainData* chapter = Chapter();
    return chapter ? chapter->mLevelDatad.LevelId : 0;
}

bool LevelRun::BeginLevel(QelPhotoData* photoData, LevelChoice& levels)
{
    mPhotoData = photoData;
    const bool isDaily = photoData->PhotoType == QelPhotoModules::Daily;
    mCurrentLevelType = isDaily ? LevelType::DAILY_CHALLENGE : LevelType::NORMAL;
    return isDaily ? BeginDailyChallenge(levels) : BeginChapterLevel(levels);
}

void LevelRun::BeginAgain(LevelChoice& levels)
{
    // A chapter level keeps its row, a daily challenge goes back to its first board.
    // mDailyDareIndex isn't touched here: OnInit has set it to 0 before.
    if (IsDaily() && !Boards().empty())
        TakeBoard(Boards().front(), levels);
    mSurplusTime = mTotalTime;
}

// --- Levels of a chapter

bool LevelRun::BeginChapterLevel(LevelChoice& levels)
{
    // When no row is found, the one from the level before stays, and false comes back only if
    // there was none either.
    if (const QelMapLevelInfo* row = levels.Begin(ChapterLevelId()))
        mCurrentMapInfo = row;
    if (!mCurrentMapInfo)
        return false;
    mTotalTime = mSurplusTime = float(mCurrentMapInfo->Time);
    return true;
}

// --- Daily challenges

bool LevelRun::BeginDailyChallenge(LevelChoice& levels)
{
    mDailyDareBattleData = QelDailyDareService::Instance().GetDailyDareBattleData(mPhotoData);
    const std::vector<int>& boards = Boards();
    TakeBoard(boards.empty() ? 0 : boards.front(), levels);
    if (!mCurrentMapInfo)
        return false;
    mTotalTime = mSurplusTime = float(boards.empty() ? mCurrentMapInfo->Time : levels.GetAllTime(boards));
    return true;
}

const std::vector<int>& LevelRun::Boards() const
{
    static const std::vector<int> none;
    return mDailyDareBattleData ? mDailyDareBattleData->LevelList : none;
}

void LevelRun::TakeBoard(int levelId, LevelChoice& levels)
{
    if (const QelMapLevelInfo* row = levels.GetLevelMapInfo(levels.mGameData.mLevelId, levelId))
        mCurrentMapInfo = row;
}

void LevelRun::NextBoard(LevelChoice& levels)
{
    const std::vector<int>& boards = Boards();
    // Stays on the last board once it is reached: with three boards the index goes 0, 1, 2, 2.
    if (!boards.empty())
        mDailyDareIndex = std::min(mDailyDareIndex + 1, int(boards.size()) - 1);
    TakeBoard(boards.empty() ? 0 : boards[std::size_t(mDailyDareIndex)], levels);
}

}
