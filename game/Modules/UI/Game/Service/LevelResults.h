#pragma once

#include "engine/base/Value.h"
#include "framework/DataBase/Stored.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Game/Data/ReachedStages.h"
#include "game/Modules/UI/Game/Service/LevelBoard.h"
#include "game/Modules/UI/Game/Service/LevelRun.h"
#include "game/Modules/UI/Game/Service/LevelStatus.h"

namespace Lumara {

inline constexpr Qel::News<QelGameSuccessData*> LevelEnded{Game_EventId, "Game_End"}; // none unless it was won

// What comes of a level that ends: it is paid, counted and told to everybody. A level that was won reaches all records
// or none, also when the game is killed in this moment.
class LevelResults : public LevelRun, public LevelStatus, public LevelBoard
{
public:
    static constexpr const char* mGameCountKey = "GameStartCount";

    int GameCount = 0;           // levels that came to an end
    float End_Time_Required = 0; // when play began; 0 before

    void SetCurrentPower(float power); // what it reaches is the player's, even if the game ends now
    void PayLastRun();   // for what a level had reached when the game was killed, as if it had been given up
    void PayChallenge(); // once its last board is cleared, whatever becomes of the video

    bool ShowGameSuccess(const Engine::Value& restartType); // true when it was won in full
    void ShowGameFail();
    void ShowGameOver(const Engine::Value& restartType);

protected:
    Qel::Stored<ReachedStages> mReached{"ReachedStagesKey"}; // and not paid yet

private:
    void CountGame();
    void SendLevelEnd(bool isSuccess) const;
};

}
