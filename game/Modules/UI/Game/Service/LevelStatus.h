#pragma once

#include "game/Modules/UI/Game/Data/GameEnumStatus.h"

namespace Lumara {

// What the level is doing, and what it did before.
class LevelStatus
{
public:
    GameEnumStatus GameStatus() const { return mGameStatus; }
    GameEnumStatus GameOldStatus() const { return mGameOldStatus; }   // the one before
    GameEnumStatus GameFOldStatus() const { return mGameFOldStatus; } // and before that
    GameEnumStatus GameNextStatus() const { return mGameNextStatus; } // GameWin: a fail became a win too late

    bool IsPlaying() const { return mGameStatus == GameEnumStatus::GamePlaying; }
    bool IsPaused() const { return mGameStatus == GameEnumStatus::GamePause; }
    bool IsReady() const { return mGameStatus == GameEnumStatus::GameReady; }
    bool IsTransition() const { return mGameStatus == GameEnumStatus::GameTransition; }
    bool IsOver() const // won, failed or lost
    {
        return mGameStatus == GameEnumStatus::GameWin || mGameStatus == GameEnumStatus::GameFail ||
               mGameStatus == GameEnumStatus::GameLose;
    }

protected:
    void Enter(GameEnumStatus status)
    {
        mGameFOldStatus = mGameOldStatus;
        mGameOldStatus = mGameStatus;
        Become(status);
    }
    void Become(GameEnumStatus status) // without a trace of what it was
    {
        mGameStatus = status;
        mGameNextStatus = GameEnumStatus::None;
    }
    void ComeTooLate(GameEnumStatus status) { mGameNextStatus = status; }

private:
    GameEnumStatus mGameStatus = GameEnumStatus::None;
    GameEnumStatus mGameNextStatus = GameEnumStatus::None;
    GameEnumStatus mGameOldStatus = GameEnumStatus::None;
    GameEnumStatus mGameFOldStatus = GameEnumStatus::None;
};

}
