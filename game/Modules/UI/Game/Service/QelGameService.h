#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Value.h"
#include "engine/time/Timer.h"
#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Game/Data/GameEnumStatus.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"
#include "game/Modules/UI/Game/Data/PropActive.h"
#include "game/Modules/UI/Game/Data/QelFlyItem.h"
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"
#include "game/Modules/UI/Game/Data/ReachedStages.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/Service/LevelChoice.h"
#include "game/Modules/UI/Game/Service/LevelScore.h"

#include <optional>

namespace Engine {
class Node;
}

namespace Lumara {

struct DailyDareBattleData;
class QelBaseShelve;
class QelCombo;
class QelGoods;
class QelLevels;
class QelMapLevelInfo;

// What happens in a level.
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
inline constexpr Qel::News<QelGameSuccessData*> LevelEnded{Game_EventId, "Game_End"}; // none unless it was won

// The level that is being played: which one, what it is doing, and what it pays.
//
// The level form hands over its board, combo bar and layers when it is created, calls SetGameStatus(GameReady) once the
// board is built, and runs the clock. The news above tell what happens in it.
class QelGameService : public Qel::QelInstance<QelGameService>, public LevelScore, public LevelChoice
{
public:
    static constexpr const char* mGameCountKey = "GameStartCount";
    static constexpr int mRocketGoodId = SlotCode::Rocket;
    static constexpr int mClockGoodId = SlotCode::Clock;

    // --- Heard by the level form while it is open
    inline static Engine::Signal<> OnInitLevel; // another level was chosen
    inline static Engine::Signal<GameEnumStatus> OnChangeGameStatus;
    inline static Engine::Signal<float, float> OnChangeTimeCountDown; // seconds left, and in all
    inline static Engine::Signal<float, float> OnChangeFreezeTime;
    inline static Engine::Signal<float> OnMinusTime; // by so many seconds

    // --- The level form's parts
    Engine::Ref<QelLevels> mLevels;
    Engine::Ref<QelCombo> mCombo;
    Engine::Ref<Engine::Node> mPickGoods;   // a held good moves in it
    Engine::Ref<Engine::Node> mFlyGoods;    // what flies to the bars above
    Engine::Ref<Engine::Node> mEffectLayer; // what flies over the board

    // --- The board
    Engine::Ref<QelGoods> current;  // the good under the finger: while there is one, nothing else can be touched
    bool IsShuffling() const;       // a prop or a rocket is at work, or the time is up: touches wait
    std::vector<BoxData> goodsData; // the level's shelves, with the layers that wait behind their two visible rows

    // --- What the level is doing
    GameEnumStatus GameStatus() const { return mGameStatus; }
    GameEnumStatus GameOldStatus() const { return mGameOldStatus; }   // the one before
    GameEnumStatus GameFOldStatus() const { return mGameFOldStatus; } // and before that
    GameEnumStatus GameNextStatus() const { return mGameNextStatus; } // GameWin: a fail became a win too late
    bool IsPlaying() const { return mGameStatus == GameEnumStatus::GamePlaying; }
    bool IsPaused() const { return mGameStatus == GameEnumStatus::GamePause; }
    bool IsReady() const { return mGameStatus == GameEnumStatus::GameReady; }
    bool IsTransition() const { return mGameStatus == GameEnumStatus::GameTransition; }
    bool IsOver() const; // won, failed or lost

    // Sets it, whatever it was. GameWin and GameLose come with the GameRestartType, and all three ends open their
    // forms.
    void SetGameStatus(GameEnumStatus status, const Engine::Value& data = {});
    // Refuses what makes no sense any more, such as a pause after the end.
    void ChangeGameStatus(GameEnumStatus status, const Engine::Value& data = {});

    // Whatever the player does first begins the play of a level that is ready. False while it can't be played.
    bool BeginPlay();

    // --- From one level to the next
    bool StartGame(QelPhotoData* photoData); // false when there is nothing to play
    void RestartGame();
    void NextLevel();                // the next board of a daily challenge
    void PayChallenge();             // once its last one is cleared, whatever becomes of the video
    void CloseGameForm(UIFormId id); // shows the main frame with that form

    // How a level ends. Each lets go of what the finger holds, and answers whether there was something to end.
    bool CheckGameLoseStatus(GameRestartType restartType);
    bool CheckGameSuccessStatus(GameRestartType restartType);
    bool CheckGameFailStatus(GameRestartType restartType);
    void TransitionOverCallback(); // a stage video is over that the end waited for
    void PayLastRun();             // for what a level had reached when the game was killed, as if it had been given up
    // Back to its place with the good under the finger.
    void ClearCurrent();

    // --- Results
    bool ShowGameSuccess(const Engine::Value& restartType); // true when it was won in full
    void ShowGameFail();
    void ShowGameOver(const Engine::Value& restartType);

    // --- Props. Positions are in the world.
    void ClickProp(PropEnumType propType, Engine::Vec2 pos); // spends one if it found something to do
    void UseProp(PropEnumType propType);
    void OnFreezeStart(); // the ice has grown
    void FreezeEnd();
    void Revive(GameRestartType type);
    void FlyScore(Engine::Vec2 targetPos, int index, int multiplier);
    void FlyComboScore(Engine::Vec2 targetPos, int index);
    void OnShelvesDrop(QelBaseShelve* shelf); // its last good is gone

    // --- Figures of the level
    void SetCurrentPower(float power); // what it reaches is the player's, even if the game ends now
    int CurrentReviveCount() const { return mCurrentReviveCount; } // free ones that are left
    void SetCurrentReviveCount(int count) { mCurrentReviveCount = std::max(count, 0); }
    bool IsFreeze() const { return timeCountDownFreeze > 0; }
    bool IsTimeUp() const { return IsPlaying() && mTotalTime > 0 && mSurplusTime <= 0 && !mGameData.mIsGuide; }

    QelGameSuccessData GameSuccessData;
    int GameCount = 0; // levels that came to an end

    const QelMapLevelInfo* mCurrentMapInfo = nullptr; // none before the first level
    Engine::Ref<DailyDareBattleData> mDailyDareBattleData;
    int mDailyDareIndex = 0; // which of its boards

    float mSurplusTime = 0; // seconds on the clock, which the level form runs
    float mTotalTime = 0;
    float timeCountDownFreeze = 0;
    float End_Time_Required = 0; // when play began; 0 before
    std::optional<PropActive> mPropActive;
    bool mIsWaitTransitionOver = false;
    GameRestartType RestartType = GameRestartType::None; // of the revive that is on offer
    Engine::Vec2 mClearItemPos;                          // of the clear prop's button, in the world

    QelGameService();
    ~QelGameService() override;
    void InitData() override;

private:
    void OnInit();
    bool IsEndable() const;
    bool BeginDailyChallenge();
    bool BeginChapterLevel();
    void DecideLater(GameRestartType restartType);
    void Decide();
    void End(GameRestartType restartType);

    void CountGame();
    void SendLevelEnd(bool isSuccess) const;
    void PreDownload();

    GameEnumStatus mGameStatus = GameEnumStatus::None;
    GameEnumStatus mGameOldStatus = GameEnumStatus::None;
    GameEnumStatus mGameFOldStatus = GameEnumStatus::None;
    GameEnumStatus mGameNextStatus = GameEnumStatus::None;

    int mCurrentReviveCount = 0;
    Engine::Timer mDecision;
    Qel::Stored<ReachedStages> mReached{"ReachedStagesKey"}; // and not paid yet
    GameRestartType mDecisionType = GameRestartType::None;
};

}
