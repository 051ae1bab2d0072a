#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Game/Data/GameRestartType.h"
#include "game/Modules/UI/Game/Data/ReachedStages.h"

namespace Lumara {

class LevelChoice;
class LevelRun;
class QelGameSuccessData;

inline constexpr Qel::News<QelGameSuccessData*> LevelEnded{Game_EventId, "Game_End"}; // none unless it was won

// What comes of a level that ends: it is paid, written down and told to everybody.
class LevelResults
{
public:
    LevelResults(LevelRun& level, LevelChoice& levels) : mLevel(level), mLevels(levels) {}

    // --- What a level has reached is the player's, also when the game is killed while it goes on
    void Note(RewardProgressType progress);
    void Forget() { mReached.Set({}); } // it is paid, or was given up
    bool PayLastRun();                  // as if it had been given up then; false when there is nothing to pay

    void PayChallenge(); // once
    void Win(RewardProgressType progress, GameRestartType restartType);
    void Fail();

private:
    void SendLevelEnd(bool isSuccess) const;

    LevelRun& mLevel;
    LevelChoice& mLevels;
    Qel::Stored<ReachedStages> mReached{"ReachedStagesKey"}; // and not paid yet
};

}
