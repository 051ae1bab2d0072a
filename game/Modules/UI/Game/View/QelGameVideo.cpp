/*
 * Shows a photograph's picture and its video, and copes with files that haven't been downloaded
 * yet. SetData stores the request, and Show then looks after picture and video separately, passing
 * what is missing to the download service through Fetch. OnFile shows again when something
 * arrives; OnFileFailed starts a timer that comes back through Replay. The two actions are emptied
 * as they run, so these repeats don't run them twice.
 */
#include "game/Modules/UI/Game/View/QelGameVideo.h"

#include "engine/base/Format.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelDebug.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"
#include "game/Modules/UI/Common/View/PhotoInfo.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Data/QelRawImageTransitionShader.h"
#include "game/Modules/UI/Home/View/QelHomePlayBtn.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"

#include <algorithm>

using Qel::QelDebug;
using Qel::ResType;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelGameVideo> sRegistered("QelGameVideo");

constexpr float FirstPause = 5, LongestPause = 60;

}

void QelGameVideo::OnCreated()
{
    mImg_ShadowBg = Child("mImg_ShadowBg");
    mImg_Girl = Child<Engine::Image>("mImg_Girl");
    DebugText = Child<Engine::Text>("DebugText");
    mVideoPlayer = Child<QelVideoPlayerControl>("VideoPlayer");
    mRawImageTransition = mVideoPlayer->GetNode()->GetOrAdd<QelRawImageTransitionShader>();
    DebugText->GetNode()->SetActive(false);
    if (const Engine::Node* button = GetNode()->Find("PlayBtn"))
        mPlayBtn = button->Get<QelHomePlayBtn>();
    Listen(FileArrived, &QelGameVideo::OnFile);
    Listen(FileFailed, &QelGameVideo::OnFileFailed);
    // The fade needs its target before it can hide it. The picture then stays hidden until a load
    // has answered.
    mFade.SetTarget(mImg_Girl);
    mFade.Hide();
}

void QelGameVideo::OnDisabled()
{
    // A retry left running would call Replay on a photograph that is no longer enabled.
    mRetry.Cancel();
    mCurrentLoadImagePath.clear(); // the form gives its pictures back
    mFade.Hide();
}

void QelGameVideo::SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isLoopVideo,
                           Engine::Action playSuccess, Engine::Action playEnd)
{
    mPhotoData = photo;
    mUGuiForm = form;
    mIsLoopVideo = isLoopVideo;
    mPlaySuccess = std::move(playSuccess);
    mPlayEnd = std::move(playEnd);
    // A new request starts with the short pause again, whatever the last one had grown to.
    mPause = 0;
    Show();
}

void QelGameVideo::Replay()
{
    // Before the first SetData there is nothing to repeat.
    if (mPhotoData)
        Show();
}

void QelGameVideo::Show()
{
    // This run asks for whatever is missing itself, so a waiting retry would only ask twice.
    mRetry.Cancel();
    mShowImageStatus = mShowVideoStatus = false;
    if (mPlayBtn)
        mPlayBtn->SetData(mPhotoData);
    ShowImage();
    ShowVideo();
    ShowDebugText();
}

void QelGameVideo::ShowDebugText()
{
    // A photograph may have no series; its name is then left empty.
    const QelPhotoSeriesInfo* series = mPhotoData->GetPhotoSeriesInfo();
    DebugText->GetNode()->SetActive(QelGMService::Instance().IsShowPhotoInfo());
    DebugText->SetText(Engine::Format("PhotoId:{0}::{1}", mPhotoData->PhotoInfoId(), series ? series->Name : ""));
}

// What a level waits for comes before what is fetched in advance.
void QelGameVideo::Fetch(ResType type, const std::string& name, const std::string& url) const
{
    constexpr int Urgent = 100;
    QelDownloadResourceService::Instance().AddPreLoadRes(type, mPhotoData->PhotoInfoId(), name, url,
                                                         mPhotoData->GetAB(), mPhotoData->IsLocal(), Urgent);
}

void QelGameVideo::ShowImage()
{
    const std::string path = mPhotoData->GetImageUrl(true);
    // The path is remembered only after a load has succeeded, so an equal one means that the
    // picture is there already.
    if (path == mCurrentLoadImagePath)
        return QelDebug::LogE("imagePath is same, do not need reload");
    mCurrentLoadImagePath.clear();
    mFade.Hide();
    if (!mPhotoData->IsResExistImage(true))
        return Fetch(ResType::Image, mPhotoData->ImageName(), path);
    const auto onLoaded = [this, path](bool isOk, const std::string&) {
        if (!mPhotoData || mPhotoData->GetImageUrl(true) != path)
            return; // another one is wanted by now
        // A failed load leaves the path empty, so that the next Show tries again instead of
        // returning early.
        mCurrentLoadImagePath = isOk ? path : "";
        mShowImageStatus = isOk;
        mFade.Show();
    };
    QelDownloadResourceService::Instance().LoadingBackground(mUGuiForm->GetNode()->Name(), mImg_Girl, path,
                                                             {this, onLoaded});
}

void QelGameVideo::ShowVideo()
{
    const std::string path = mPhotoData->GetVideoUrl(mIsLoopVideo);
    if (!mPhotoData->IsResExistVideo(mIsLoopVideo)) {
        // Otherwise the video of the photograph before could run on while this one is fetched.
        mVideoPlayer->StopVideoPlay();
        const std::string& name = mIsLoopVideo ? mPhotoData->LoopVideoName() : mPhotoData->CompleteVideoName();
        return Fetch(ResType::Video, name, path);
    }
    const Engine::Action first{this, &QelGameVideo::OnFirstFrame}, end{this, &QelGameVideo::OnEnd};
    // If PlayHeld accepts, the video isn't set up a second time. It gets the same two actions as
    // SetData below, so the callers notice no difference.
    if (mVideoPlayer->PlayHeld(path, first, end))
        return QelDebug::LogE("videoUrl is same, do not need reload");
    mVideoPlayer->SetData(path, mUGuiForm->GetNode()->Name(), mPhotoData->IsLocal(), first, end, mIsLoopVideo, true);
}

void QelGameVideo::OnFirstFrame()
{
    mVideoPlayer->SetRawImgAlpha(1);
    mShowVideoStatus = true;
    // The member is emptied before the call, so the action runs once, and a new one that it sets
    // through SetData isn't wiped afterwards.
    std::exchange(mPlaySuccess, {})();
}

void QelGameVideo::OnEnd()
{
    std::exchange(mPlayEnd, {})();
}

// What has arrived is shown at once; what failed is asked for again, more and more seldom.
bool QelGameVideo::IsMine(const QelDownloadResData& file) const
{
    return mPhotoData && mUGuiForm && PhotoInfo::BelongsTo(file, *mPhotoData);
}

void QelGameVideo::OnFile(const QelDownloadResData& file)
{
    if (!IsMine(file))
        return;
    mPause = 0;
    // A running video isn't disturbed by a picture that arrives late; otherwise both are gone
    // through again.
    if (mShowVideoStatus && mVideoPlayer->IsPlaying())
        ShowImage();
    else
        Show();
}

void QelGameVideo::OnFileFailed(const QelDownloadResData& file)
{
    // One timer serves picture and video together, since Replay asks for both. A failure that
    // comes while it runs doesn't lengthen the pause.
    if (!IsMine(file) || mRetry.IsRunning())
        return;
    // The pauses double within their limits: 5, 10, 20, 40, then 60 seconds from there on. The
    // lower limit is what lifts the first one off 0.
    mPause = std::clamp(2 * mPause, FirstPause, LongestPause);
    mRetry = Engine::Timer::AfterReal(mPause, {this, &QelGameVideo::Replay});
}

void QelGameVideo::Hold()
{
    mVideoPlayer->StopVideoPlayer(false);
}

void QelGameVideo::Release()
{
    // The actions go first, so that a photograph given up can't report to its caller any more.
    mPlaySuccess = mPlayEnd = {};
    mVideoPlayer->StopVideoPlay();
}

void QelGameVideo::Cover()
{
    // Anchored from the bottom to the top of its parent, the node takes on the parent's height;
    // Adapt then fits it to that parent.
    GetNode()->SetAnchors({0.5f, 0}, {0.5f, 1});
    GetNode()->SetAnchoredPosition({});
    GetNode()->SetSizeDelta({});
    Adapt(GetNode()->Parent());
}

void QelGameVideo::Loosen()
{
    // Both are read before the anchors change, as size and position depend on them, and are put
    // back afterwards.
    const Engine::Vec2 place = GetNode()->Position(), size = GetNode()->Size();
    GetNode()->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    GetNode()->SetSize(size);
    GetNode()->SetPosition(place);
}

void QelGameVideo::PlaySound(bool isSound)
{
    mVideoPlayer->PlaySound(isSound);
}

void QelGameVideo::SetRawImgAlpha(float alpha)
{
    mVideoPlayer->SetRawImgAlpha(alpha);
}

void QelGameVideo::SetPlayEndCall(Engine::Action end)
{
    // This goes straight to the player and leaves mPlayEnd alone.
    mVideoPlayer->SetPlayEndCall(std::move(end));
}

void QelGameVideo::StartTransition()
{
    // With no video showing, the picture is all there is to see and has to stay.
    if (!mShowVideoStatus)
        return;
    mImg_ShadowBg->SetActive(false);
    mImg_Girl->GetNode()->SetActive(false);
}

void QelGameVideo::StopTransition()
{
    mImg_ShadowBg->SetActive(true);
    mImg_Girl->GetNode()->SetActive(true);
    mRawImageTransition->RestoreOriginalMaterial();
}

}
