/*
 * Fades the skip button, the loading text and the continue button in and out, and passes clicks on
 * through onSkip and onContinue. What comes with a delay hangs on a timer of the form, and hiding
 * it cancels that timer as well. Everything comes by Appear and goes by Hide, which switch the
 * nodes on and off.
 */
#include "game/Modules/UI/Game/View/StageOverlay.h"

#include "engine/draw/Canvas.h"
#include "engine/motion/NodeTweens.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

using Engine::CanvasGroup;

namespace Lumara {

static const Engine::RegisteredComponent<StageOverlay> sRegistered("StageOverlay");

void StageOverlay::OnCreated()
{
    mContinue = Child<CanvasGroup>("BtnContinue");
    mSkip = Child<CanvasGroup>("BtnSkip");
    mLoading = Child<CanvasGroup>("LoadingVideo");
    mLoadingText = Child<Qel::QelUILocalization>("LoadingVideo/Text");
    OnClick("BtnSkip", &StageOverlay::OnClick_Skip);
    OnClick("BtnContinue", [this] {
        SoundExtension::PlayClick();
        // Hidden first, so that IsContinueShown is already false for whoever answers onContinue.
        HideContinue();
        onContinue();
    });
}

Qel::QelUGuiFormBase* StageOverlay::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

// --- The video

void StageOverlay::ShowLoadingVideo()
{
    constexpr float TimeToLoad = 1.1f;
    mLoadingDelay = Form()->Delay(TimeToLoad, [this] {
        Appear(mLoading, 0.3f);
        mLoadingText->SetKey("GameForm.LoadingVideo.Tips0");
    });
}

void StageOverlay::ShowSkipVideoButton(const QelPhotoData* photo)
{
    mPhoto = photo;
    Appear(mSkip, 0.5f);
    // Also changes the word in the loading group, which is seen only if that group is showing.
    mLoadingText->SetKey("GameForm.LoadingVideo.Tips1");
    SendSkip("Skip_Show");
}

void StageOverlay::ShowSkipVideoButton(const QelPhotoData* photo, float delay)
{
    // The pointer is kept through the delay and then in mPhoto, so the photograph has to live on
    // until the click.
    mSkipDelay = Form()->Delay(delay, [this, photo] { ShowSkipVideoButton(photo); });
}

void StageOverlay::HideVideoControls()
{
    HideSkipVideoButton();
    HideLoadingVideo();
}

void StageOverlay::HideSkipVideoButton()
{
    mSkipDelay.Cancel();
    Hide(mSkip);
}

void StageOverlay::HideLoadingVideo()
{
    mLoadingDelay.Cancel();
    Hide(mLoading);
}

void StageOverlay::OnClick_Skip()
{
    SendSkip("Skip_click");
    onSkip();
}

void StageOverlay::SendSkip(const char* event) const
{
    // Without a photograph nothing is reported, but skipping still works.
    if (mPhoto)
        QelAnalyticsService::Instance().SendEventByStringBase("zr_name", event, mPhoto->CompleteVideoName());
}

// --- The end of the level

void StageOverlay::ShowContinue()
{
    Appear(mContinue, 0.3f);
}

void StageOverlay::HideContinue()
{
    Hide(mContinue);
}

bool StageOverlay::IsContinueShown() const
{
    // True from the start of the fade, while the button is still almost invisible.
    return mContinue->GetNode()->IsActive();
}

// --- How they come and go

void StageOverlay::Hide(CanvasGroup* group)
{
    // A fade still running would raise the alpha again after it is set to 0.
    Engine::Tween::KillAll(group);
    group->SetAlpha(0);
    group->GetNode()->SetActive(false);
}

void StageOverlay::Appear(CanvasGroup* group, float seconds)
{
    // Begins from nothing each time, so a repeated call replaces the running fade.
    Hide(group);
    group->GetNode()->SetActive(true);
    FadeTo(group, 1, seconds).SetEase(Engine::Ease::Linear);
}

}
