#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Game/Service/LevelScore.h"

namespace Lumara {

struct DailyDareBattleData;

// The level that is being played: its row of the level table, its time, and what it has brought. A daily challenge has
// several boards, each of which is such a row, and one clock for all.
class LevelRun : public LevelScore, public LevelChoice
{
public:
    const QelMapLevelInfo* mCurrentMapInfo = nullptr; // none before the first level
    Engine::Ref<DailyDareBattleData> mDailyDareBattleData;
    int mDailyDareIndex = 0; // which of its boards

    float mSurplusTime = 0; // seconds on the clock, which the level form runs
    float mTotalTime = 0;

    QelGameSuccessData GameSuccessData;

protected:
    bool BeginLevel(QelPhotoData* photoData); // false when the table has none to play
    void BeginAgain();
    void NextBoard();

private:
    bool BeginDailyChallenge();
    bool BeginChapterLevel();
    const std::vector<int>& Boards() const; // of the daily challenge
    void TakeBoard(int levelId);
};

}
