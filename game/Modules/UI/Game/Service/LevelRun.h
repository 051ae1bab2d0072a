#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Game/Data/LevelType.h"
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"

namespace Lumara {

class LevelChoice;
class QelMapLevelInfo;
class QelPhotoData;
class QelPhotoMainData;
struct DailyDareBattleData;

// The level that is being played: the photograph that it is played for, its row of the level table, its time, and what
// it has brought. A daily challenge has several boards, each of which is such a row, and one clock for all.
class LevelRun
{
public:
    LevelType mCurrentLevelType = LevelType::NORMAL;
    QelPhotoData* mPhotoData = nullptr;
    const QelMapLevelInfo* mCurrentMapInfo = nullptr; // none before the first level
    Engine::Ref<DailyDareBattleData> mDailyDareBattleData;
    int mDailyDareIndex = 0; // which of its boards

    float mSurplusTime = 0; // seconds on the clock, which the level form runs
    float mTotalTime = 0;
    float End_Time_Required = 0; // when play began; 0 before

    QelGameSuccessData GameSuccessData;

    bool IsDaily() const { return mCurrentLevelType == LevelType::DAILY_CHALLENGE; }
    QelPhotoMainData* Chapter() const; // to which the photograph belongs, or none
    int ChapterLevelId() const;        // the row of the level table that the chapter keeps; 0 or less for none

protected:
    bool BeginLevel(QelPhotoData* photoData, LevelChoice& levels); // false when the table has none to play
    void BeginAgain(LevelChoice& levels);
    void NextBoard(LevelChoice& levels);

private:
    bool BeginDailyChallenge(LevelChoice& levels);
    bool BeginChapterLevel(LevelChoice& levels);
    const std::vector<int>& Boards() const; // of the daily challenge
    void TakeBoard(int levelId, LevelChoice& levels);
};

}
