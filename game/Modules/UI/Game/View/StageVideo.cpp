/*
 * Plays the video of a stage and sees to it that the stage ends. Play chooses the photograph and
 * starts its video; after that the video's end, its time running out or the skip button leads to
 * GiveWay, which switches to what is ready behind and then calls onOver. Choose fills in the state
 * that the other steps read, so it has to run before them. A daily level has no switch, and goes
 * straight to onOver.
 */
#include "game/Modules/UI/Game/View/StageVideo.h"

#include "engine/base/Enum.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/QelGameVideoManager.h"
#include "game/Modules/UI/Game/View/StageOverlay.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

namespace Lumara {

static const Engine::RegisteredComponent<StageVideo> sRegistered("StageVideo");

static QelGameService& Game()
{
    return QelGameService::Instance();
}

void StageVideo::OnCreated()
{
    mVideoManager = Child<QelGameVideoManager>("VideoNode");
    mOverlay = GetNode()->GetOrAdd<StageOverlay>();
    mOverlay->onSkip = {this, &StageVideo::Skip};
}

Qel::QelUGuiFormBase* StageVideo::Form() const
{
    return GetNode()->Get<Qel::QelUGuiFormBase>();
}

// --- The photograph

const std::vector<QelPhotoData*>& StageVideo::Photos()
{
    // Static, because a reference to it is returned.
    static const std::vector<QelPhotoData*> none;
    const QelPhotoMainData* chapter = Game().Chapter();
    return chapter ? chapter->GetPhotoDataList() : none;
}

const QelPhotoData* StageVideo::NextPhoto() const
{
    // At the last of five photographs mIndex is 4, and the result is null; the overlay then
    // reports nothing.
    const auto next = std::size_t(mIndex + 1);
    return next < Photos().size() ? Photos()[next] : nullptr;
}

void StageVideo::Begin(int index)
{
    // The limit of an earlier level must not run out in this one.
    mStartLimit.Cancel();
    mVideoManager->InitData(Game().mPhotoData, Form());
    if (!Choose(index))
        return;
    mVideoManager->RefreshVideo(mIndex, true);
    // Its video will come from behind, so the same photograph is made ready behind itself.
    if (mIsZoomed)
        LoadNext(index, false);
}

void StageVideo::LoadNext(int index, bool isLoop)
{
    // As an unsigned number a negative index becomes huge, so one comparison turns away both ends.
    if (std::size_t(index) >= Photos().size())
        return;
    Qel::QelDebug::LogD("loading video：" + std::to_string(Photos()[std::size_t(index)]->PhotoInfoId()), "FFCC00");
    mVideoManager->LoadNextVideo(index, isLoop);
}

// Behind the last photograph of a chapter, the last one stays.
bool StageVideo::Choose(int index)
{
    constexpr float UsualTime = 7;
    mOverlay->HideVideoControls();
    mEnd.Cancel();
    mGivesWayAtEnd = false;

    const auto& photos = Photos();
    const int last = std::max(int(photos.size()) - 1, 0);
    // Of five photographs the last is 4: index 5 shows number 4 again, with the normal transition
    // and the usual 7 seconds.
    mIndex = std::min(index, last);
    const QelPhotoData* photo = photos.empty() ? Game().mPhotoData : photos[std::size_t(mIndex)];
    if (!photo)
        return false;
    mTransition = photos.empty() || index > last ? VideoTransitionType::VideoTransitionType_Normal
                                                 : ChooseTransition(photo->TransitionType());
    mSeconds = index > last ? UsualTime : float(photo->CompleteVideoTime());
    mIsZoomed = !photos.empty() && photo->IsTransitionToShow();
    mSkipAfter = photo->IsSkip() ? Game().mDelaySkipTime : 0;
    mCanGiveWay = true;
    return true;
}

VideoTransitionType StageVideo::ChooseTransition(const std::string& list)
{
    const std::vector<std::string> parts = Engine::Split(list, ',');
    // The list "2,5" gives either 2 or 5. Text that is no number counts as 0, and a type without a
    // name becomes the normal one below.
    const std::string choice = parts.empty() ? "" : Qel::QelMath::AnyOf(parts);
    const auto type = VideoTransitionType(Engine::ParseInt(Engine::Trim(choice)).value_or(0));
    return Engine::NameOf(type).empty() ? VideoTransitionType::VideoTransitionType_Normal : type;
}

// --- Its video

void StageVideo::Play(int index)
{
    // Choose leaves this timer alone, so it runs on even when there is nothing to show.
    LimitStart(); // first: whatever happens to the video, the player gets out of it
    if (!Choose(index))
        return;
    mOverlay->ShowLoadingVideo();
    const Engine::Action started{Form()->Opening(), [this] { OnVideoStarted(); }};
    const Engine::Action ended{Form()->Opening(), [this] { OnVideoEnded(); }};
    if (mIsZoomed)
        mVideoManager->TransitionToShow(mIndex, false, started, ended);
    else
        mVideoManager->RefreshVideo(mIndex, false, started, ended);
}

void StageVideo::LimitStart()
{
    mStartLimit.Cancel();
    mStartLimit = Form()->Delay(Game().mShowVideoTimeout, [this] {
        if (Game().IsDaily())
            onOver();
        else if (mCanGiveWay)
            mOverlay->ShowSkipVideoButton(NextPhoto());
    });
}

void StageVideo::OnVideoStarted()
{
    mOverlay->HideVideoControls();
    // mGivesWayAtEnd stays false here, so the end of this video changes nothing.
    if (mOverlay->IsContinueShown() || Game().IsOver()) // too late
        return mVideoManager->Mute();
    if (mSkipAfter > 0 && mCanGiveWay)
        mOverlay->ShowSkipVideoButton(NextPhoto(), mSkipAfter);
    mStartLimit.Cancel();
    mGivesWayAtEnd = true;
    // The video's own end and this timer both lead to GiveWayAtEnd; whichever comes first clears
    // the flag, and the other finds nothing to do.
    mEnd = Form()->Delay(mSeconds, [this] { GiveWayAtEnd(); });
}

void StageVideo::OnVideoEnded()
{
    mEnd.Cancel();
    GiveWayAtEnd();
}

void StageVideo::GiveWayAtEnd()
{
    if (std::exchange(mGivesWayAtEnd, false))
        GiveWay();
}

void StageVideo::GiveWay()
{
    mOverlay->HideVideoControls();
    if (Game().IsDaily()) { // there is only one, which may go on behind the win
        mVideoManager->Mute();
        return onOver();
    }
    // Only the first way out switches. Choose gives the next photograph its own chance.
    if (!std::exchange(mCanGiveWay, false))
        return;
    mEnd.Cancel();
    mVideoManager->SwitchVideo(mTransition, {Form()->Opening(), [this] { onOver(); }});
}

void StageVideo::Skip()
{
    mStartLimit.Cancel();
    // The video may still end after the skip, and must not give way again.
    mGivesWayAtEnd = false;
    GiveWay();
}

}
