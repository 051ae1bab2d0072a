/*
 * Takes a level through its stages. CheckStageStatus notes how far the power has come, BeginStage
 * puts the game into transition, fades the board out and plays the video, and the end of the video
 * returns through OnVideoOver to ShowLevel. There the next due stage begins, or the continue
 * button appears, or play resumes. mShowVideoIndex follows mFinishVideoIndex by one with each
 * stage, so stages reached together play one after another. PlayFinal takes the same way back
 * without counting a stage.
 */
#include "game/Modules/UI/Game/View/LevelStages.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"
#include "game/Modules/UI/Game/View/StageOverlay.h"
#include "game/Modules/UI/Game/View/StageVideo.h"

namespace Lumara {

static const Engine::RegisteredComponent<LevelStages> sRegistered("LevelStages");

namespace {

QelGameService& Game()
{
    return QelGameService::Instance();
}

void Cheer()
{
    SoundExtension::PlayAnyOf(SoundId::FirstPraise, SoundId::LastPraise);
}

}

void LevelStages::OnCreated()
{
    mContain = Child<Engine::CanvasGroup>("Contain");
    mVideo = GetNode()->GetOrAdd<StageVideo>();
    mVideo->onOver = {this, &LevelStages::OnVideoOver};
    mOverlay = GetNode()->GetOrAdd<StageOverlay>();
    mOverlay->onContinue = {this, &LevelStages::OnClick_Continue};
}

Qel::QelUGuiFormBase* LevelStages::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

void LevelStages::Reset(int firstStar)
{
    // A photograph still waiting to load for the previous level would otherwise replace the one
    // that Begin shows below.
    mNextVideo.Cancel();
    mIsInStage = false;
    mFinishVideoIndex = 0;
    // Stars count from 1 and photographs from 0: firstStar 2 begins with photograph 1, while 0 and
    // 1 both begin with 0.
    mShowVideoIndex = Game().IsDaily() ? 0 : std::max(firstStar - 1, 0);
    mOverlay->HideContinue();
    // A fade that is still running would overwrite the alpha set next.
    Engine::Tween::KillAll(mContain);
    mContain->SetAlpha(1);
    mContain->SetBlocksRays(true);
    mVideo->Begin(mShowVideoIndex);
}

// --- Stages

void LevelStages::CheckStageStatus()
{
    if (Game().IsOver() || Game().IsDaily())
        return;
    // Noted even while a stage runs; RefreshStageData refuses then, and ShowLevel picks it up
    // after the video.
    mFinishVideoIndex = int(Game().GetCurrentRewardProgress());
    if (!RefreshStageData())
        return;
    Game().ClearCurrent();
    LevelDialogs::Close(true);
}

bool LevelStages::RefreshStageData()
{
    if (Game().IsOver() || mIsInStage || mShowVideoIndex >= mFinishVideoIndex)
        return false;
    BeginStage();
    return true;
}

void LevelStages::BeginStage()
{
    constexpr float TimeToStart = 1;
    // The video gets the old index, everything after it the new one: the first stage plays video 0
    // and loads photograph 1 a second later.
    const int index = mShowVideoIndex++;
    mIsInStage = true;
    Game().ChangeGameStatus(GameEnumStatus::GameTransition, mShowVideoIndex);
    SoundExtension::PlaySound(SoundId::PhotoWakes);
    FadeBoard(0);
    mVideo->Play(index);
    mNextVideo = Form()->Delay(TimeToStart, [this] { mVideo->LoadNext(mShowVideoIndex, true); });
}

void LevelStages::PlayFinal()
{
    if (const DailyDareBattleData* battle = Game().mDailyDareBattleData)
        Game().mDailyDareIndex = int(battle->LevelList.size());
    Game().PayChallenge();
    LevelDialogs::Close(true);
    // mIsInStage stays false and both indexes are still 0 in a daily challenge, so ShowLevel finds
    // no stage due after the video and offers to continue.
    Game().ChangeGameStatus(GameEnumStatus::GameTransition);
    SoundExtension::PlaySound(SoundId::PhotoWakes);
    FadeBoard(0);
    mVideo->Play(mShowVideoIndex);
    Cheer();
}

// --- The board steps aside and comes back

void LevelStages::FadeBoard(float alpha)
{
    Engine::Tween::KillAll(mContain);
    FadeTo(mContain, alpha, 1);
    // Switched at once and not at the end of the fade, so a board that is vanishing takes no more
    // touches.
    mContain->SetBlocksRays(alpha > 0);
}

void LevelStages::OnVideoOver()
{
    ShowLevel();
    if (!mIsInStage) // else another stage has begun
        mVideo->LoadNext(mShowVideoIndex, false);
}

void LevelStages::ShowLevel()
{
    if (!Game().IsTransition() || !Form()->IsOpen()) // a late video must not end the level a second time
        return;
    // Has to be cleared first, since RefreshStageData begins nothing while it is set.
    mIsInStage = false;
    if (RefreshStageData())
        return;
    if (Game().IsDaily() || Game().CurrentPower() >= Game().LevelPower())
        ShowContinue();
    else
        ResumePlay();
}

void LevelStages::ShowContinue()
{
    // Keeps the cheer and the music from starting again when the button is already there.
    if (mOverlay->IsContinueShown())
        return;
    Cheer();
    SoundExtension::FadeSound("Music", true);
    mOverlay->ShowContinue();
}

void LevelStages::ResumePlay()
{
    const GameEnumStatus before = Game().GameOldStatus();
    // Returning to a transition or a pause would leave the level standing, so the status from
    // GameFOldStatus is taken in those cases.
    const bool wasStill = before == GameEnumStatus::GameTransition || before == GameEnumStatus::GamePause;
    Game().ChangeGameStatus(wasStill ? Game().GameFOldStatus() : before);
    SoundExtension::FadeSound("Music", true);
    FadeBoard(1);
    SoundExtension::PlaySound(SoundId::BoardReady);
    // The flag is cleared before the callback runs, so one wait leads to one call.
    if (std::exchange(Game().mIsWaitTransitionOver, false))
        Game().TransitionOverCallback();
}

void LevelStages::OnClick_Continue()
{
    // Only a level outside the daily challenge can fail here, when it has earned no reward; a
    // daily challenge that gets this far is won.
    if (!Game().IsDaily() && Game().GetRewardProgress() == RewardProgressType::RewardProgressType_NULL)
        Game().ChangeGameStatus(GameEnumStatus::GameFail, Game().mCurrentLevelType);
    else
        Game().ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
}

}
