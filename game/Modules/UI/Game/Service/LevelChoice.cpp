/*
 * Picks the row of the level table that is played next and stores how far the player is.
 * InitLevels must run first, as it loads the record and fills the map in which the other methods
 * look up rows. Begin marks the front of a round as started, and PassLevel moves the counter and
 * drops that front. While the counter has a row, that row is played; past the table a shuffled
 * round of older levels takes over.
 */
#include "game/Modules/UI/Game/Service/LevelChoice.h"

#include "engine/base/Random.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "kit/Tables.h"

namespace Lumara {

using Qel::QelGameEntryBase;

void LevelChoice::InitLevels()
{
    const int level = QelPlayerService::Instance().GetLevel();
    QelGameData begun; // for whoever has no record, or none that can be read
    begun.mLevelId = level;
    begun.mIsGuide = level <= 1;
    mGameData = QelGameEntryBase::Setting->GetObject(mGameStorageKey, begun);
    if (mGameData.mLevelId <= 0)
        mGameData.mLevelId = level;
    mGameData.mIsGuide = mGameData.mIsGuide && level <= 1; // it explains the first board, and ends on no other
    SaveData();
    // The map keeps the addresses of the rows, so the table has to stay loaded as long as the map
    // is used.
    for (const QelMapLevelInfo& row : QelGameEntryBase::DataTable->All<QelMapLevelInfo>())
        mMapLevelInfos[row.Id()] = &row;
}

void LevelChoice::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mGameStorageKey, mGameData);
    QelGameEntryBase::Setting->Save();
}

// Looking up a row can change the record and store it: a new round is drawn here, and an old one
// is cut short.
const QelMapLevelInfo* LevelChoice::GetLevelMapInfo(int levelId, int appointLv)
{
    if (const QelMapLevelInfo* row = mMapLevelInfos.Get(appointLv))
        return row;

    std::vector<int>& loop = mGameData.mLoopLevelsList;
    if (const QelMapLevelInfo* row = mMapLevelInfos.Get(levelId)) {
        if (loop.empty())
            return row;
        // There are new levels. One of the loop that was begun is played to its end before them.
        const bool isBegun = mGameData.mLastLoopLevel >= 1;
        // With the round 4, 2, 5 and level 4 started, only 4 remains and is returned; once it is
        // passed the list is empty and the counter decides again. If none was started, the whole
        // round goes.
        loop.erase(loop.begin() + (isBegun ? 1 : 0), loop.end());
        SaveData();
        return isBegun ? mMapLevelInfos.Get(loop.front(), row) : row;
    }

    if (loop.empty())
        RangeLoopsLevelList();
    if (!loop.empty()) {
        if (const QelMapLevelInfo* row = mMapLevelInfos.Get(loop.front()))
            return row;
    }
    if (mMapLevelInfos.IsEmpty())
        return nullptr;
    const QelMapLevelInfo* last = (mMapLevelInfos.end() - 1)->second;
    // Reached when no round could be drawn or its front has no row. With 10 rows, counter 23 looks
    // for id 3, and counter 20 for id 0, which falls back to the last entry if it is missing. The
    // check for an empty map above also keeps this from dividing by zero.
    return mMapLevelInfos.Get(levelId % int(mMapLevelInfos.Count()), last);
}

const QelMapLevelInfo* LevelChoice::Begin(int appointLv)
{
    const QelMapLevelInfo* row = GetLevelMapInfo(mGameData.mLevelId, appointLv);
    if (row && !mGameData.mLoopLevelsList.empty()) {
        mGameData.mLastLoopLevel = mGameData.mLoopLevelsList.front();
        SaveData();
    }
    return row;
}

// The new counter is stored here only when a round is running, because RefreshLoopLevelsList
// returns early without one. Callers therefore save afterwards.
void LevelChoice::PassLevel()
{
    ++mGameData.mLevelId;
    RefreshLoopLevelsList();
}

void LevelChoice::RangeLoopsLevelList()
{
    if (BeginLoopLevel <= 0 || BeginLoopLevel >= EndLoopLevel)
        return;
    // Both ends belong to the round: 2 and 5 give four levels. They are appended, so the list must
    // be empty before.
    for (int id = BeginLoopLevel; id <= EndLoopLevel; ++id)
        mGameData.mLoopLevelsList.push_back(id);
    Engine::Shuffle(mGameData.mLoopLevelsList);
    SaveData();
}

void LevelChoice::RefreshLoopLevelsList()
{
    std::vector<int>& loop = mGameData.mLoopLevelsList;
    if (loop.empty())
        return;
    // The next level of the round has not been started yet; a stale value would make
    // GetLevelMapInfo keep it when new rows appear.
    mGameData.mLastLoopLevel = 0;
    loop.erase(loop.begin());
    SaveData();
}

// Ids without a row add nothing, and an id that is listed twice counts twice.
int LevelChoice::GetAllTime(const std::vector<int>& lvList) const
{
    int seconds = 0;
    for (const int id : lvList) {
        if (const QelMapLevelInfo* row = mMapLevelInfos.Get(id))
            seconds += row->Time;
    }
    return seconds;
}

}
