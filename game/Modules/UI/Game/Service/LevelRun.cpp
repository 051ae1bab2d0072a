#include "game/Modules/UI/Game/Service/LevelRun.h"

#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

#include <algorithm>

namespace Lumara {

bool LevelRun::BeginLevel(QelPhotoData* photoData)
{
    mPhotoData = photoData;
    const bool isDaily = photoData->PhotoType == QelPhotoModules::Daily;
    mCurrentLevelType = isDaily ? LevelType::DAILY_CHALLENGE : LevelType::NORMAL;
    return isDaily ? BeginDailyChallenge() : BeginChapterLevel();
}

void LevelRun::BeginAgain()
{
    if (IsDaily() && !Boards().empty())
        TakeBoard(Boards().front());
    mSurplusTime = mTotalTime;
}

// --- Levels of a chapter

bool LevelRun::BeginChapterLevel()
{
    if (const QelMapLevelInfo* row = GetLevelMapInfo(mGameData.mLevelId, ChapterLevelId())) {
        mCurrentMapInfo = row;
        if (!mGameData.mLoopLevelsList.empty()) {
            mGameData.mLastLoopLevel = mGameData.mLoopLevelsList.front();
            SaveData();
        }
    }
    if (!mCurrentMapInfo)
        return false;
    mTotalTime = mSurplusTime = float(mCurrentMapInfo->Time);
    return true;
}

// --- Daily challenges

bool LevelRun::BeginDailyChallenge()
{
    mDailyDareBattleData = QelDailyDareService::Instance().GetDailyDareBattleData(mPhotoData);
    const std::vector<int>& boards = Boards();
    TakeBoard(boards.empty() ? 0 : boards.front());
    if (!mCurrentMapInfo)
        return false;
    mTotalTime = mSurplusTime = float(boards.empty() ? mCurrentMapInfo->Time : GetAllTime(boards));
    return true;
}

const std::vector<int>& LevelRun::Boards() const
{
    static const std::vector<int> none;
    return mDailyDareBattleData ? mDailyDareBattleData->LevelList : none;
}

void LevelRun::TakeBoard(int levelId)
{
    if (const QelMapLevelInfo* row = GetLevelMapInfo(mGameData.mLevelId, levelId))
        mCurrentMapInfo = row;
}

void LevelRun::NextBoard()
{
    const std::vector<int>& boards = Boards();
    if (!boards.empty())
        mDailyDareIndex = std::min(mDailyDareIndex + 1, int(boards.size()) - 1);
    TakeBoard(boards.empty() ? 0 : boards[std::size_t(mDailyDareIndex)]);
}

}
