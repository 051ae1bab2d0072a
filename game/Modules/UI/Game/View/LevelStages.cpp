#include "game/Modules/UI/Game/View/LevelStages.h"

#include "engine/base/Enum.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"
#include "game/Modules/UI/Game/View/QelGameVideoManager.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

using Engine::CanvasGroup;
using Engine::Timer;
using Qel::QelMath;

namespace Lumara {

static const Engine::RegisteredComponent<LevelStages> sRegistered("LevelStages");

namespace {

constexpr int StageSound = 47, BackSound = 13, FirstCheer = 39, LastCheer = 45;

QelGameService& Game()
{
    return QelGameService::Instance();
}

bool IsDaily()
{
    return Game().mCurrentLevelType == LevelType::DAILY_CHALLENGE;
}

void Cheer()
{
    SoundExtension::PlaySound(QelMath::RandomRange(FirstCheer, LastCheer + 1));
}

}

void LevelStages::OnCreated()
{
    mVideoManager = Child<QelGameVideoManager>("VideoNode");
    mCG_Contain = Child<CanvasGroup>("Contain");
    mCGContinue = Child<CanvasGroup>("BtnContinue");
    mCG_Skip = Child<CanvasGroup>("BtnSkip");
    mCGloadingVideo = Child<CanvasGroup>("LoadingVideo");
    mloadingVideoText = Child<Qel::QelUILocalization>("LoadingVideo/Text");
    OnClick("BtnContinue", &LevelStages::OnClick_Continue);
    OnClick("BtnSkip", &LevelStages::SkipVideo);
}

Qel::QelUGuiFormBase* LevelStages::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

void LevelStages::Reset(int firstStar)
{
    for (Timer* timer : {&mVideoEnd, &mStartLimit, &mNextVideo})
        timer->Cancel();
    mIsShowVideo = false;
    mFinishVideoIndex = 0;
    mShowVideoIndex = IsDaily() ? 0 : std::max(firstStar - 1, 0);
    Hide(mCGContinue);
    Engine::Tween::KillAll(mCG_Contain);
    mCG_Contain->SetAlpha(1);
    mCG_Contain->SetBlocksRays(true);
    mCG_Contain->SetIsInteractable(true);
    mVideoManager->InitData(Game().mPhotoData, Form());
    ShowVideo(mShowVideoIndex, true);
}

bool LevelStages::IsOver()
{
    const GameEnumStatus status = Game().GameStatus();
    return status == GameEnumStatus::GameWin || status == GameEnumStatus::GameFail ||
           status == GameEnumStatus::GameLose;
}

const std::vector<QelPhotoData*>& LevelStages::Photos() const
{
    static const std::vector<QelPhotoData*> none;
    const QelPhotoData* photo = Game().mPhotoData;
    const QelPhotoMainData* chapter = photo ? photo->GetPhotoMainData() : nullptr;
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
    if (IsOver() || IsDaily())
        return;
    mFinishVideoIndex = int(Game().GetCurrentRewardProgress());
    if (!RefreshStageData())
        return;
    Game().ClearCurrent();
    LevelDialogs::Close(true);
}

bool LevelStages::RefreshStageData()
{
    if (IsOver() || mIsShowVideo || mShowVideoIndex >= mFinishVideoIndex)
        return false;
    BeginStage();
    return true;
}

void LevelStages::BeginStage()
{
    constexpr float TimeToStart = 1;
    const int index = mShowVideoIndex++;
    mIsShowVideo = true;
    mCG_Contain->SetBlocksRays(false);
    Game().ChangeGameStatus(GameEnumStatus::GameTransition, mShowVideoIndex);
    SoundExtension::PlaySound(StageSound);
    ShowVideo(index, false);
    mNextVideo = Form()->Delay(TimeToStart, [this] { LoadNextVideo(true); });
    CloseLevel(false);
}

void LevelStages::LoadNextVideo(bool isLoop)
{
    const QelPhotoData* photo = GetCurrQelPhotoData();
    if (!photo)
        return;
    Qel::QelDebug::Log("loading video：" + std::to_string(photo->PhotoInfoId()), "FFCC00");
    mVideoManager->LoadNextVideo(mShowVideoIndex, isLoop);
}

void LevelStages::PlayFinal()
{
    if (const DailyDareBattleData* battle = Game().mDailyDareBattleData)
        Game().mDailyDareIndex = int(battle->LevelList.size());
    Game().ChangeGameStatus(GameEnumStatus::GameTransition);
    SoundExtension::PlaySound(StageSound);
    ShowVideo(mShowVideoIndex, false);
    Cheer();
    CloseLevel(true);
}

// --- The video of a stage

void LevelStages::ShowVideo(int index, bool isLoop)
{
    constexpr float UsualTime = 7, TimeToLoad = 1.1f;
    HideSkipVideoButton();
    HideLoadingVideo();
    mVideoEnd.Cancel();
    isShowSwitchVideo = false;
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
    DelaySkipTime = photo->IsSkip() ? Game().mDelaySkipTime : 0;
    isSkipVideo = true;

    if (isLoop) {
        mVideoManager->RefreshVideo(index, true);
        if (isZoomed)
            LoadNextVideo(false);
        return;
    }
    mLoadingDelay = Form()->Delay(TimeToLoad, [this] { ShowLoadingVideo(); });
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
    HideSkipVideoButton();
    HideLoadingVideo();
    if (mCGContinue->GetNode()->IsActive()) // too late: the level can be ended already
        return;
    if (DelaySkipTime > 0)
        mSkipDelay = Form()->Delay(DelaySkipTime, [this] { ShowSkipVideoButton(); });
    mStartLimit.Cancel();
    isShowSwitchVideo = true;
    mVideoEnd = Form()->Delay(seconds, [this] { ShowSwitchVideo(); });
}

void LevelStages::OnVideoEnded()
{
    mVideoEnd.Cancel();
    ShowSwitchVideo();
}

void LevelStages::ShowSwitchVideo()
{
    if (std::exchange(isShowSwitchVideo, false))
        SwitchVideo();
}

void LevelStages::SwitchVideo()
{
    HideSkipVideoButton();
    HideLoadingVideo();
    if (IsDaily())
        return ShowLevel();
    if (!std::exchange(isSkipVideo, false))
        return;
    mVideoEnd.Cancel();
    mVideoManager->SwitchVideo(mVideoTransitionType, {Form()->Opening(), [this] {
                                                          ShowLevel();
                                                          if (!mIsShowVideo) // else another stage has begun
                                                              LoadNextVideo(false);
                                                      }});
}

void LevelStages::SkipVideo()
{
    SendSkip("Skip_click");
    mStartLimit.Cancel();
    isShowSwitchVideo = false;
    SwitchVideo();
}

// --- The board steps aside and comes back

void LevelStages::FadeBoard(float alpha, float seconds)
{
    Engine::Tween::KillAll(mCG_Contain);
    FadeTo(mCG_Contain, alpha, seconds);
    mCG_Contain->SetIsInteractable(alpha > 0);
}

void LevelStages::CloseLevel(bool isDaily)
{
    FadeBoard(0, 1);
    mStartLimit.Cancel();
    mStartLimit = Form()->Delay(Game().mShowVideoTimeout, [this, isDaily] {
        if (isDaily)
            ShowLevel();
        else
            ShowSkipVideoButton();
    });
}

void LevelStages::ShowLevel()
{
    if (!Game().IsTransition() || !Form()->IsOpen()) // a late video must not end the level a second time
        return;
    mIsShowVideo = false;
    if (RefreshStageData())
        return;
    if (IsDaily() || Game().CurrentPower() >= Game().LevelPower())
        ShowContinue();
    else
        ResumePlay();
}

void LevelStages::ShowContinue()
{
    if (mCGContinue->GetNode()->IsActive())
        return;
    Cheer();
    SoundExtension::FadeSound("Music", true);
    Appear(mCGContinue, 0.3f);
}

void LevelStages::ResumePlay()
{
    const GameEnumStatus before = Game().GameOldStatus();
    const bool wasStill = before == GameEnumStatus::GameTransition || before == GameEnumStatus::GamePause;
    Game().ChangeGameStatus(wasStill ? Game().GameFOldStatus() : before);
    SoundExtension::FadeSound("Music", true);
    mCG_Contain->SetBlocksRays(true);
    FadeBoard(1, 1);
    SoundExtension::PlaySound(BackSound);
    if (std::exchange(Game().mIsWaitTransitionOver, false))
        Game().TransitionOverCallback();
}

void LevelStages::OnClick_Continue()
{
    constexpr int ClickSound = 7;
    SoundExtension::PlaySound(ClickSound);
    Hide(mCGContinue);
    if (!IsDaily() && Game().GetRewardProgress() == RewardProgressType::RewardProgressType_NULL)
        Game().ChangeGameStatus(GameEnumStatus::GameFail, Game().mCurrentLevelType);
    else
        Game().ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
}

// --- What lies over the video

void LevelStages::Hide(CanvasGroup* group)
{
    Engine::Tween::KillAll(group);
    group->SetAlpha(0);
    group->GetNode()->SetActive(false);
}

void LevelStages::Appear(CanvasGroup* group, float seconds)
{
    Hide(group);
    group->GetNode()->SetActive(true);
    FadeTo(group, 1, seconds).SetEase(Engine::Ease::Linear);
}

void LevelStages::ShowSkipVideoButton()
{
    if (!isSkipVideo)
        return;
    Appear(mCG_Skip, 0.5f);
    mloadingVideoText->SetKey("GameForm.LoadingVideo.Tips1");
    SendSkip("Skip_Show");
}

void LevelStages::HideSkipVideoButton()
{
    mSkipDelay.Cancel();
    Hide(mCG_Skip);
}

void LevelStages::ShowLoadingVideo()
{
    Appear(mCGloadingVideo, 0.3f);
    mloadingVideoText->SetKey("GameForm.LoadingVideo.Tips0");
}

void LevelStages::HideLoadingVideo()
{
    mLoadingDelay.Cancel();
    Hide(mCGloadingVideo);
}

void LevelStages::SendSkip(const char* event) const
{
    if (const QelPhotoData* photo = GetCurrQelPhotoData())
        QelAnalyticsService::Instance().SendEventByStringBase("zr_name", event, photo->CompleteVideoName());
}

}
