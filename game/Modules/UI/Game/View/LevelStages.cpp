#include "game/Modules/UI/Game/View/LevelStages.h"

#include "engine/base/Enum.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"
#include "game/Modules/UI/Game/View/QelGameVideoManager.h"
#include "game/Modules/UI/Game/View/StageOverlay.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

using Engine::CanvasGroup;
using Engine::Timer;
using Qel::QelMath;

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
    mVideoManager = Child<QelGameVideoManager>("VideoNode");
    mContain = Child<CanvasGroup>("Contain");
    mOverlay = GetNode()->GetOrAdd<StageOverlay>();
    mOverlay->onSkip = {this, &LevelStages::SkipVideo};
    mOverlay->onContinue = {this, &LevelStages::OnClick_Continue};
}

Qel::QelUGuiFormBase* LevelStages::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

void LevelStages::Reset(int firstStar)
{
    for (Timer* timer : {&mVideoEnd, &mStartLimit, &mNextVideo})
        timer->Cancel();
    mIsInStage = false;
    mFinishVideoIndex = 0;
    mShowVideoIndex = Game().IsDaily() ? 0 : std::max(firstStar - 1, 0);
    mOverlay->HideContinue();
    Engine::Tween::KillAll(mContain);
    mContain->SetAlpha(1);
    mContain->SetBlocksRays(true);
    mContain->SetIsInteractable(true);
    mVideoManager->InitData(Game().mPhotoData, Form());
    ShowVideo(mShowVideoIndex, true);
}

const std::vector<QelPhotoData*>& LevelStages::Photos() const
{
    static const std::vector<QelPhotoData*> none;
    const QelPhotoMainData* chapter = Game().Chapter();
    return chapter ? chapter->GetPhotoDataList() : none;
}

QelPhotoData* LevelStages::GetCurrQelPhotoData() const
{
    const auto index = std::size_t(mShowVideoIndex);
    return index < Photos().size() ? Photos()[index] : nullptr;
}

// --- Stages

void LevelStages::CheckStageStatus()
{
    if (Game().IsOver() || Game().IsDaily())
        return;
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
    const int index = mShowVideoIndex++;
    mIsInStage = true;
    mContain->SetBlocksRays(false);
    Game().ChangeGameStatus(GameEnumStatus::GameTransition, mShowVideoIndex);
    SoundExtension::PlaySound(SoundId::PhotoWakes);
    CloseLevel(false); // first: whatever happens to the video, the player gets out of it
    ShowVideo(index, false);
    mNextVideo = Form()->Delay(TimeToStart, [this] { LoadNextVideo(true); });
}

void LevelStages::LoadNextVideo(bool isLoop)
{
    const QelPhotoData* photo = GetCurrQelPhotoData();
    if (!photo)
        return;
    Qel::QelDebug::LogD("loading video：" + std::to_string(photo->PhotoInfoId()), "FFCC00");
    mVideoManager->LoadNextVideo(mShowVideoIndex, isLoop);
}

void LevelStages::PlayFinal()
{
    if (const DailyDareBattleData* battle = Game().mDailyDareBattleData)
        Game().mDailyDareIndex = int(battle->LevelList.size());
    Game().PayChallenge();
    LevelDialogs::Close(true);
    Game().ChangeGameStatus(GameEnumStatus::GameTransition);
    SoundExtension::PlaySound(SoundId::PhotoWakes);
    CloseLevel(true);
    ShowVideo(mShowVideoIndex, false);
    Cheer();
}

// --- The video of a stage

void LevelStages::ShowVideo(int index, bool isLoop)
{
    constexpr float UsualTime = 7;
    mOverlay->HideVideoControls();
    mVideoEnd.Cancel();
    mSwitchesAtEnd = false;
    mVideoTransitionType = VideoTransitionType::VideoTransitionType_Normal;

    const auto& photos = Photos();
    const bool isKnown = index < int(photos.size());
    if (!isKnown)
        index = std::max(int(photos.size()) - 1, 0);
    const QelPhotoData* photo = photos.empty() ? Game().mPhotoData : photos[std::size_t(index)];
    if (!photo)
        return;
    if (isKnown)
        mVideoTransitionType = ChooseTransition(photo->TransitionType());
    const float seconds = isKnown || photos.empty() ? float(photo->CompleteVideoTime()) : UsualTime;
    const bool isZoomed = !photos.empty() && photo->IsMain() && photo->IsTransitionToShow();
    mSkipAfter = photo->IsSkip() ? Game().mDelaySkipTime : 0;
    mCanGiveWay = true;

    if (isLoop) {
        mVideoManager->RefreshVideo(index, true);
        if (isZoomed)
            LoadNextVideo(false);
        return;
    }
    mOverlay->ShowLoadingVideo();
    const Engine::Action started{Form()->Opening(), [this, seconds] { OnVideoStarted(seconds); }};
    const Engine::Action ended{Form()->Opening(), [this] { OnVideoEnded(); }};
    if (isZoomed)
        mVideoManager->TransitionToShow(index, false, started, ended);
    else
        mVideoManager->RefreshVideo(index, false, started, ended);
}

VideoTransitionType LevelStages::ChooseTransition(const std::string& list)
{
    const std::vector<std::string> parts = Engine::Split(list, ',');
    const auto choice = parts.empty() ? std::string() : parts[std::size_t(QelMath::RandomRange(0, int(parts.size())))];
    const auto type = VideoTransitionType(Engine::ParseInt(Engine::Trim(choice)).value_or(0));
    return Engine::NameOf(type).empty() ? VideoTransitionType::VideoTransitionType_Normal : type;
}

void LevelStages::OnVideoStarted(float seconds)
{
    mOverlay->HideVideoControls();
    if (mOverlay->IsContinueShown()) // too late: the level can be ended already
        return;
    if (mSkipAfter > 0 && mCanGiveWay)
        mOverlay->ShowSkipVideoButton(GetCurrQelPhotoData(), mSkipAfter);
    mStartLimit.Cancel();
    mSwitchesAtEnd = true;
    mVideoEnd = Form()->Delay(seconds, [this] { ShowSwitchVideo(); });
}

void LevelStages::OnVideoEnded()
{
    mVideoEnd.Cancel();
    ShowSwitchVideo();
}

void LevelStages::ShowSwitchVideo()
{
    if (std::exchange(mSwitchesAtEnd, false))
        SwitchVideo();
}

void LevelStages::SwitchVideo()
{
    mOverlay->HideVideoControls();
    if (Game().IsDaily())
        return ShowLevel();
    if (!std::exchange(mCanGiveWay, false))
        return;
    mVideoEnd.Cancel();
    mVideoManager->SwitchVideo(mVideoTransitionType, {Form()->Opening(), [this] {
                                                          ShowLevel();
                                                          if (!mIsInStage) // else another stage has begun
                                                              LoadNextVideo(false);
                                                      }});
}

void LevelStages::SkipVideo()
{
    mStartLimit.Cancel();
    mSwitchesAtEnd = false;
    SwitchVideo();
}

// --- The board steps aside and comes back

void LevelStages::FadeBoard(float alpha, float seconds)
{
    Engine::Tween::KillAll(mContain);
    FadeTo(mContain, alpha, seconds);
    mContain->SetIsInteractable(alpha > 0);
}

void LevelStages::CloseLevel(bool isDaily)
{
    FadeBoard(0, 1);
    mStartLimit.Cancel();
    mStartLimit = Form()->Delay(Game().mShowVideoTimeout, [this, isDaily] {
        if (isDaily)
            ShowLevel();
        else if (mCanGiveWay)
            mOverlay->ShowSkipVideoButton(GetCurrQelPhotoData());
    });
}

void LevelStages::ShowLevel()
{
    if (!Game().IsTransition() || !Form()->IsOpen()) // a late video must not end the level a second time
        return;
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
    if (mOverlay->IsContinueShown())
        return;
    Cheer();
    SoundExtension::FadeSound("Music", true);
    mOverlay->ShowContinue();
}

void LevelStages::ResumePlay()
{
    const GameEnumStatus before = Game().GameOldStatus();
    const bool wasStill = before == GameEnumStatus::GameTransition || before == GameEnumStatus::GamePause;
    Game().ChangeGameStatus(wasStill ? Game().GameFOldStatus() : before);
    SoundExtension::FadeSound("Music", true);
    mContain->SetBlocksRays(true);
    FadeBoard(1, 1);
    SoundExtension::PlaySound(SoundId::BoardReady);
    if (std::exchange(Game().mIsWaitTransitionOver, false))
        Game().TransitionOverCallback();
}

void LevelStages::OnClick_Continue()
{
    if (!Game().IsDaily() && Game().GetRewardProgress() == RewardProgressType::RewardProgressType_NULL)
        Game().ChangeGameStatus(GameEnumStatus::GameFail, Game().mCurrentLevelType);
    else
        Game().ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
}

}
