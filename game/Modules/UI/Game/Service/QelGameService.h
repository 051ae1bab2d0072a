#pragma once

#include "engine/base/Delegate.h"
#include "engine/time/Timer.h"
#include "framework/Factory/QelInstance.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Game/Data/PropActive.h"
#include "game/Modules/UI/Game/Data/QelFlyItem.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/Service/LevelBoard.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Game/Service/LevelResults.h"
#include "game/Modules/UI/Game/Service/LevelRun.h"
#include "game/Modules/UI/Game/Service/LevelScore.h"
#include "game/Modules/UI/Game/Service/LevelStatus.h"
#include "game/Modules/UI/Game/Service/LevelTuning.h"

#include <optional>

namespace Lumara {

// What happens in a level. LevelEnded is told by LevelResults.
inline constexpr Qel::News<bool> LevelBegins{Game_EventId, "Game_Start"}; // true: in the form that was open already
inline constexpr Qel::News<> LevelRestarted{Game_EventId, "Game_Restart"};
inline constexpr Qel::News<> NextBoardDue{Game_EventId, "Game_NextLevel"};
inline constexpr Qel::News<QelFlyItem> GoodScored{Game_EventId, "Game_MergeGoods"};
inline constexpr Qel::News<QelFlyItem> ComboScored{Game_EventId, "Game_Combos"};
inline constexpr Qel::News<QelFlyItem> TimeWon{Game_EventId, "Game_AddTime"};
inline constexpr Qel::News<PropEnumType> HelperUsed{Game_EventId, "Game_UseProp"};
inline constexpr Qel::News<PropActive> HelperActive{Game_EventId, "Game_ActiveProp"}; // the ice comes or goes
inline constexpr Qel::News<> LevelRevived{Game_EventId, "Game_Revive"};
inline constexpr Qel::News<> RoomMatters{Game_EventId, "Game_ResumeCheckSpace"};

// The course of a level: how it begins, what may follow on what, when it ends, and what its props do. All else its
// bases know, each of one thing and none of them of this class.
//
// The level form hands over its board, combo bar and layers when it is created, calls SetGameStatus(GameReady) once the
// board is built, and runs the clock. The news above tell what happens in it.
class QelGameService : public Qel::QelInstance<QelGameService>,
                       public LevelTuning,
                       public LevelChoice,
                       public LevelRun,
                       public LevelScore,
                       public LevelStatus,
                       public LevelBoard
{
public:
    static constexpr int mRocketGoodId = SlotCode::Rocket;
    static constexpr int mClockGoodId = SlotCode::Clock;

    // --- Heard by the level form while it is open
    inline static Engine::Signal<> OnInitLevel; // another level was chosen
    inline static Engine::Signal<GameEnumStatus> OnChangeGameStatus;
    inline static Engine::Signal<float, float> OnChangeTimeCountDown; // seconds left, and in all
    inline static Engine::Signal<float, float> OnChangeFreezeTime;
    inline static Engine::Signal<float> OnMinusTime; // by so many seconds

    // --- What the level is doing
    // Sets it, whatever it was. GameWin and GameLose come with the GameRestartType, and all three ends open their
    // forms.
    void SetGameStatus(GameEnumStatus status, const Engine::Value& data = {});
    // Refuses what makes no sense any more, such as a pause after the end.
    void ChangeGameStatus(GameEnumStatus status, const Engine::Value& data = {});

    // Whatever the player does first begins the play of a level that is ready. False while it can't be played.
    bool BeginPlay();
    bool IsShuffling() const; // a prop or a rocket is at work, or the time is up: touches wait
    bool IsTimeUp() const { return IsPlaying() && mTotalTime > 0 && mSurplusTime <= 0 && !mGameData.mIsGuide; }

    // --- From one level to the next
    bool StartGame(QelPhotoData* photoData); // false when there is nothing to play
    void RestartGame();
    void NextLevel();                // the next board of a daily challenge
    void CloseGameForm(UIFormId id); // shows the main frame with that form

    void SetCurrentPower(float power); // what it reaches is the player's, even if the game ends now

    // How a level ends. Each lets go of what the finger holds, and answers whether there was something to end.
    bool CheckGameLoseStatus(GameRestartType restartType);
    bool CheckGameSuccessStatus(GameRestartType restartType);
    bool CheckGameFailStatus(GameRestartType restartType);
    void TransitionOverCallback(); // a stage video is over that the end waited for
    bool mIsWaitTransitionOver = false;

    // --- What comes of it: see LevelResults
    static constexpr const char* mGameCountKey = "GameStartCount";
    int GameCount = 0;   // levels that came to an end
    void PayLastRun();   // for what a level had reached when the game was killed
    void PayChallenge(); // once its last board is cleared, whatever becomes of the video
    void ShowGameSuccess(const Engine::Value& restartType);

    // --- Props. Positions are in the world.
    void ClickProp(PropEnumType propType, Engine::Vec2 pos); // spends one if it found something to do
    void UseProp(PropEnumType propType);
    Engine::Vec2 mClearItemPos; // of the clear prop's button
    std::optional<PropActive> mPropActive;
    void FlyScore(Engine::Vec2 targetPos, int index, int multiplier);
    void FlyComboScore(Engine::Vec2 targetPos, int index);

    // --- Ice
    void OnFreezeStart(); // it has grown
    void FreezeEnd();
    bool IsFreeze() const { return timeCountDownFreeze > 0; }
    float timeCountDownFreeze = 0;

    // --- Revival
    void Revive(GameRestartType type);
    int CurrentReviveCount() const { return mCurrentReviveCount; } // free ones that are left
    void SetCurrentReviveCount(int count) { mCurrentReviveCount = std::max(count, 0); }
    GameRestartType RestartType = GameRestartType::None; // of the one that is on offer

    QelGameService();
    void InitData() override;

private:
    void OnInit();
    void PreDownload();
    bool IsEndable() const;
    void DecideLater(GameRestartType restartType);
    void Decide();
    void End(GameRestartType restartType);
    void ShowGameFail();
    void ShowGameOver(const Engine::Value& restartType);
    void CountGame();

    LevelResults mResults;
    int mCurrentReviveCount = 0;
    Engine::Timer mDecision;
    GameRestartType mDecisionType = GameRestartType::None;
};

}
