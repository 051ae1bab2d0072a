/*
 * Runs a level from its start to its result, and is itself the run, the score, the status and the
 * tuning that its parts work on. StartGame and RestartGame clear the last level in OnInit before
 * they set up the next. The Check methods ask for an end; a chapter level then waits in
 * DecideLater until End turns its reward progress into GameWin or GameFail. SetGameStatus hands
 * that to the Show methods, which settle it through mResults and count the game.
 */
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/UGuiForm.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/LevelScreen.h"
#include "game/Modules/UI/Game/Base/QelCombo.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

namespace Lumara {

using Qel::QelGameEntryBase;

namespace {

constexpr float DecisionTime = 0.5f;
// Seconds. With less than this on the clock, Revive refills the time even when only room was asked
// for.
constexpr float LittleTime = 10;

// A level that is paused or over doesn't count as busy. HasInstance is asked first, so that
// Instance() is used only when there is one.
bool IsLevelPlayed()
{
    if (!QelGameService::HasInstance())
        return false;
    const QelGameService& game = QelGameService::Instance();
    return game.IsReady() || game.IsPlaying() || game.IsTransition();
}

const RegisteredFeature sFeature({.form = UIFormId::GameForm,
                                  .isBusy = IsLevelPlayed,
                                  .start = [] { QelGameService::Instance().PayLastRun(); }});

}

// Both constructors only bind these references, so nothing is read through them before the whole
// object is built.
QelGameService::QelGameService() : LevelScore(*this, *this), mResults(*this, *this) {}

void QelGameService::InitData()
{
    GameCount = QelGameEntryBase::Setting->GetInt(mGameCountKey);
    ReadCommonValues();
    Read("LoopLevel_BeginID", BeginLoopLevel);
    Read("LoopLevel_EndID", EndLoopLevel);
    InitLevels();
}

// --- What the level is doing

void QelGameService::SetGameStatus(GameEnumStatus status, const Engine::Value& data)
{
    // Takes any status, without the checks of ChangeGameStatus. It is entered before the handlers
    // run, so they already see the new one, and OnChangeGameStatus comes after a win or fail has
    // been settled.
    Enter(status);
    if (!IsPlaying())
        ClearCurrent(); // the finger may be gone when play goes on
    switch (status) {
    case GameEnumStatus::GameWin:
        ShowGameSuccess(data);
        break;
    case GameEnumStatus::GameFail:
        ShowGameFail();
        break;
    case GameEnumStatus::GameLose:
        ShowGameOver(data);
        break;
    default:
        break;
    }
    OnChangeGameStatus(status);
}

void QelGameService::ChangeGameStatus(GameEnumStatus status, const Engine::Value& data)
{
    // Entering GameWin or GameFail settles and counts a game, so a repeated status must not get
    // through. Nor may a pause cover up a result.
    if (status == GameStatus() || (status == GameEnumStatus::GamePause && IsOver()))
        return;
    if (status == GameEnumStatus::GameFail && GameStatus() == GameEnumStatus::GameWin)
        return;
    // The fail has been counted and told by now, so the win is only noted for GameNextStatus().
    if (status == GameEnumStatus::GameWin && GameStatus() == GameEnumStatus::GameFail)
        return ComeTooLate(status);
    SetGameStatus(status, data);
}

bool QelGameService::BeginPlay()
{
    if (IsReady())
        ChangeGameStatus(GameEnumStatus::GamePlaying);
    return IsPlaying();
}

bool QelGameService::IsShuffling() const
{
    return IsTimeUp() || (mLevels && mLevels->Props().IsAtWork());
}

// --- From one level to the next

void QelGameService::OnInit()
{
    // A decision still waiting from the last level would otherwise end the new one.
    mDecision.Cancel();
    ClearCurrent();
    const bool isFree = QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_Free_Revive1);
    mCurrentReviveCount = isFree ? mVipPrivilegeType_FreeRevive : 0;
    mDailyDareIndex = 0;
    BeginScore();
    mResults.Forget();
    if (mCombo)
        mCombo->OnClose();
    End_Time_Required = 0;
    timeCountDownFreeze = 0;
    mIsWaitTransitionOver = false;
    if (auto* screen = UIExtension::GetUIForm<LevelScreen>(UIFormId::GameForm))
        screen->ResetIceLayer();
    // PayChallenge pays only while IsSuccess is false, so the last result has to go before a new
    // challenge.
    GameSuccessData.Reset();
}

bool QelGameService::StartGame(QelPhotoData* photoData)
{
    if (!photoData) {
        Qel::QelDebug::Error("StartGame photoData is null");
        return false;
    }
    OnInit();
    if (IsReady() && UIExtension::HasUIForm(UIFormId::GameForm)) // it is being opened
        return true;
    if (!BeginLevel(photoData, *this)) {
        Qel::QelDebug::Error("StartGame: the table MapLevelInfo has no level to play");
        return false;
    }
    OnInitLevel();
    UIExtension::OpenUIForm(UIFormId::CommonTransitionForm, UIFormId::GameForm);
    Engine::Timer::After(0.5f, {this, &QelGameService::PreDownload});
    return true;
}

void QelGameService::PreDownload()
{
    QelPhotoService::Instance().PreLoad();
}

void QelGameService::RestartGame()
{
    OnInit();
    BeginAgain(*this);
    QelTaskService::Instance().TaskProgressInit(CommonTaskType::Task_ContinuousSuccess);
    // Become leaves the two older statuses alone and skips OnChangeGameStatus, so a restart
    // doesn't show as a step in the history.
    Become(GameEnumStatus::GameReady);
    OnInitLevel();
    LevelRestarted.Push(this);
}

void QelGameService::NextLevel()
{
    if (!IsDaily())
        return;
    NextBoard(*this);
    NextBoardDue.Push(this);
}

void QelGameService::CloseGameForm(UIFormId id)
{
    mDecision.Cancel();
    // Leaving gives up what was reached, so PayLastRun finds nothing at the next start. The status
    // None set below also makes IsEndable false, and a late TransitionOverCallback then ends
    // nothing.
    mResults.Forget();
    ClearCurrent();
    Become(GameEnumStatus::None);
    if (auto* screen = UIExtension::GetUIForm<LevelScreen>(UIFormId::GameForm))
        screen->CloseAni();
    if (mLevels)
        mLevels->RecyclingAll();
    QelMainService::Instance().ShowMain(id, UIFormId::GameForm, true);
}

void QelGameService::SetCurrentPower(float power)
{
    // Power is clamped first, so that Note gets the progress of the value that is kept. Once the
    // level is over nothing may be noted: Win has emptied the record, and a new entry would be
    // paid again at the next start.
    TakePower(power);
    if (!IsOver())
        mResults.Note(GetRewardProgress());
}

// --- How a level ends

bool QelGameService::IsEndable() const
{
    // GameLose isn't final: ShowGameOver opens the revive form, and the level can still go on to a
    // win or a fail from there.
    return IsPlaying() || IsPaused() || GameStatus() == GameEnumStatus::GameLose;
}

bool QelGameService::CheckGameLoseStatus(GameRestartType restartType)
{
    ClearCurrent();
    if (!IsPlaying())
        return false;
    SetGameStatus(GameEnumStatus::GameLose, restartType);
    return true;
}

bool QelGameService::CheckGameSuccessStatus(GameRestartType restartType)
{
    ClearCurrent();
    // True means only that a decision is on its way. Whether it becomes a win is left to End,
    // which looks at the reward progress. Daily challenges aren't decided by power and are turned
    // away.
    if (!IsEndable() || IsDaily())
        return false;
    DecideLater(restartType);
    return true;
}

bool QelGameService::CheckGameFailStatus(GameRestartType restartType)
{
    ClearCurrent();
    if (!IsEndable())
        return false;
    // A chapter level may have reached a stage worth paying even when play broke down, so it takes
    // the same way as a success. A daily challenge fails at once, without the wait.
    if (!IsDaily())
        return CheckGameSuccessStatus(restartType);
    SetGameStatus(GameEnumStatus::GameFail, LevelType::DAILY_CHALLENGE);
    return true;
}

// The last merge is still popping. A revive or a new level in the meantime calls the decision off.
void QelGameService::DecideLater(GameRestartType restartType)
{
    // The pause stops play until Decide. A level in GameLose keeps its status, because IsOver
    // covers it.
    if (!IsPaused() && !IsOver())
        SetGameStatus(GameEnumStatus::GamePause);
    // A second request within the half second replaces the first: its type counts, and the wait
    // starts anew.
    mDecisionType = restartType;
    mDecision.Cancel();
    mDecision = Engine::Timer::After(DecisionTime, {this, &QelGameService::Decide});
}

void QelGameService::Decide()
{
    // IsEndable is false during a transition, so End would do nothing now. The flag leaves the end
    // to TransitionOverCallback, which passes None as the restart type.
    if (IsTransition())
        mIsWaitTransitionOver = true;
    else
        End(mDecisionType);
}

void QelGameService::TransitionOverCallback()
{
    End(GameRestartType::None);
}

void QelGameService::End(GameRestartType restartType)
{
    // Asked again, because the status may have changed since the decision was put off.
    if (!IsEndable())
        return;
    // With the default limits, a quarter of the power wins while the chapter is at its first star,
    // as stage one is new then. At the second star the same quarter brings nothing new and fails.
    if (GetRewardProgress() != RewardProgressType::RewardProgressType_NULL)
        ChangeGameStatus(GameEnumStatus::GameWin, restartType);
    else
        ChangeGameStatus(GameEnumStatus::GameFail, mCurrentLevelType);
}

// --- What comes of it

void QelGameService::PayLastRun()
{
    // One step spans the payment and the count. Only a run that had something to pay is counted
    // here.
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    if (mResults.PayLastRun())
        CountGame();
}

void QelGameService::PayChallenge()
{
    mResults.PayChallenge();
}

void QelGameService::ShowGameSuccess(const Engine::Value& restartType)
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting); // the win counts in all records or in none
    // Find gives null when the value holds no GameRestartType, and None is used then.
    const auto* type = restartType.Find<GameRestartType>();
    mResults.Win(GetRewardProgress(), type ? *type : GameRestartType::None);
    Become(GameEnumStatus::GameWin);
    ClearCurrent();
    CountGame();
}

void QelGameService::ShowGameFail()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    mResults.Fail();
    CountGame();
}

void QelGameService::ShowGameOver(const Engine::Value& restartType)
{
    UIExtension::OpenUIForm(UIFormId::GameReviveForm, restartType);
    LevelEnded.Push(this, nullptr);
}

void QelGameService::CountGame()
{
    // Each caller has a Step open, so that the count is written together with what the game
    // brought.
    ++GameCount;
    QelGameEntryBase::Setting->SetInt(mGameCountKey, GameCount);
}

// --- Props

void QelGameService::ClickProp(PropEnumType propType, Engine::Vec2 pos)
{
    // Use comes last, because it already acts on the board. The prop is taken from the player only
    // when it returns true.
    if (IsPlaying() && !IsShuffling() && mLevels && mLevels->Props().Use(propType, pos))
        UseProp(propType);
}

void QelGameService::UseProp(PropEnumType propType)
{
    QelPlayerService::Instance().AddProp(propType, -1, "GameForm");
    // A prop whose number is 0 sends no event, but is still taken and told to listeners.
    if (const int number = HelperNumber(propType))
        QelAnalyticsService::Instance().SendUsePropEvent(number);
    HelperUsed.Push(this, propType);
}

void QelGameService::OnFreezeStart()
{
    SoundExtension::PlaySound(SoundId::TimeFreezes);
    timeCountDownFreeze = TimeFreeze;
}

void QelGameService::FreezeEnd()
{
    HelperActive.Push(this, {PropEnumType::FreezeItem, {}, false});
}

void QelGameService::Revive(GameRestartType type)
{
    if (IsPlaying())
        return;
    mDecision.Cancel();
    // Whoever lacks both gets both, rather than losing again a moment later.
    const bool lacksTime = type == GameRestartType::Rivive || mSurplusTime < LittleTime;
    // OutSpace with 6 seconds left lacks both, with 40 seconds only room. Rivive always refills
    // the time, and makes room only if the board has none.
    const bool lacksRoom = type == GameRestartType::OutSpace || (mLevels && !mLevels->CheckSpaceGame());
    if (lacksTime) {
        // The revive time replaces what was left and isn't added to it.
        mSurplusTime = float(QelCommonService::Instance().GetIntCommonValue("Game_ReviveTime"));
        OnChangeTimeCountDown(mSurplusTime, mTotalTime);
    }
    if (lacksRoom) {
        if (mLevels)
            mLevels->Props().MakeRoom(mClearItemPos);
        RoomMatters.Push(this);
    }
    RestartType = GameRestartType::None;
    // Time and room are put right before play goes on, and LevelRevived is pushed last, when the
    // level is already playing.
    SetGameStatus(GameEnumStatus::GamePlaying);
    LevelRevived.Push(this);
}

void QelGameService::FlyScore(Engine::Vec2 targetPos, int index, int multiplier)
{
    GoodScored.Push(this, {targetPos, index, multiplier});
}

void QelGameService::FlyComboScore(Engine::Vec2 targetPos, int index)
{
    ComboScored.Push(this, {targetPos, index});
}

}
