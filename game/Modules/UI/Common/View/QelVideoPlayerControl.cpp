/*
 * Takes a video from its address to its first visible frame. SetData stops the old one, notes the
 * address and asks the download service for the file; OnFile hands the file to the engine's
 * player, OnPrepared starts it, and OnFrameReady runs the caller's action. Nothing here shows the
 * picture by itself: that action has to call Appear or SetRawImgAlpha. mState and mWanted together
 * decide whether a file that arrives is still wanted.
 */
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"

#include "engine/draw/Image.h"
#include "engine/media/VideoPlayer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/Util/QelDebug.h"
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelVideoPlayerControl> sRegistered("QelVideoPlayerControl");

void QelVideoPlayerControl::Init()
{
    // OnCreated and SetData both come through here, in whichever order; a second pass would add
    // the handlers twice.
    if (mVideoPlayer)
        return;
    mRawImg = GetNode()->GetOrAdd<Engine::RawImage>();
    mVideoPlayer = GetNode()->GetOrAdd<Engine::VideoPlayer>();
    mVideoPlayer->onPrepared.Add(this, &QelVideoPlayerControl::OnPrepared);
    mVideoPlayer->onFrameReady.Add(this, &QelVideoPlayerControl::OnFrameReady);
    mVideoPlayer->onEnd.Add(this, &QelVideoPlayerControl::OnEnd);
    mVideoPlayer->onError.Add(this, &QelVideoPlayerControl::OnError);
    mFade.SetTarget(mRawImg);
    mFade.Hide();
}

void QelVideoPlayerControl::OnStarted()
{
    constexpr int Carousel = 4; // above the page and its strip
    if (mIsAdaptation)
        Adapt(GetNode()->Ancestor(Carousel));
}

void QelVideoPlayerControl::OnDisabled()
{
    StopVideoPlay();
}

// --- Playing

void QelVideoPlayerControl::SetData(const std::string& videoUrl, const std::string& formName, bool isLocal,
                                    Engine::Action ac, Engine::Action acEnd, bool isLoop, bool isDefaultPlay)
{
    Init();
    // Has to come before the assignments below, since it clears the address and both actions.
    StopVideoPlay();
    if (!isDefaultPlay)
        return;
    // Address and state are set before the request goes out, because OnFile turns away a file
    // unless the state is Loading and the path is this one, even if the answer comes within the
    // call.
    mWanted = videoUrl;
    mComptleteCall = std::move(ac);
    mPlayEndCall = std::move(acEnd);
    mState = VideoState::Loading;
    mVideoPlayer->SetIsLooping(isLoop);
    QelDownloadResourceService::Instance().LoadingVideo(formName, mVideoPlayer, videoUrl, isLocal,
                                                        {this, &QelVideoPlayerControl::OnFile});
}

bool QelVideoPlayerControl::PlayHeld(const std::string& videoUrl, Engine::Action ac, Engine::Action acEnd)
{
    // Holds after StopVideoPlayer(false), which keeps both the address and the prepared file.
    // StopVideoPlay clears the address, so after it the answer is false. On false nothing has
    // changed, and the caller can go on to SetData.
    if (mState != VideoState::Stop || videoUrl.empty() || videoUrl != mWanted || !mVideoPlayer->IsPrepared())
        return false;
    mComptleteCall = std::move(ac);
    mPlayEndCall = std::move(acEnd);
    mState = VideoState::PrepareForPlay;
    mVideoPlayer->Play();
    return true;
}

void QelVideoPlayerControl::OnFile(Qel::CallBackStatus status, const std::string& path,
                                   Qel::QelResourceLoaderCacheData* data)
{
    // If one video was asked for and then another, the first file may still arrive; its path no
    // longer equals mWanted and it is dropped.
    const bool isWanted = mState == VideoState::Loading && !path.empty() && path == mWanted;
    if (!isWanted || status != Qel::CallBackStatus::CALL_SUCCESS || !data)
        return;
    Qel::QelDebug::LogD(">>> video reloadmLoadingPath::{0}:::True", data->VideoUrl()); // it plays by itself
    mVideoPlayer->SetUrl("file://" + data->VideoUrl());
    mVideoPlayer->Prepare();
}

void QelVideoPlayerControl::OnPrepared()
{
    // Leaving Loading is what lets OnFrameReady accept the next frame.
    mState = VideoState::PrepareForPlay;
    mVideoPlayer->Play();
}

void QelVideoPlayerControl::OnFrameReady()
{
    // The action also marks the first frame: once it has been taken out, later frames end here. If
    // the caller gave none, the state stays at PrepareForPlay.
    if (!mComptleteCall || mState == VideoState::Loading)
        return;
    mState = VideoState::Playing;
    // The member is emptied before the action runs, so an action that calls SetData can store a
    // new one without losing it.
    std::exchange(mComptleteCall, {})();
}

void QelVideoPlayerControl::OnEnd()
{
    std::exchange(mPlayEndCall, {})();
}

void QelVideoPlayerControl::OnError(const std::string&)
{
    mVideoPlayer->SetVolume(0);
    mState = VideoState::Stop;
}

void QelVideoPlayerControl::SetIsResting(bool isResting)
{
    // While Loading there is nothing to pause yet, and after Stop a call of Play would start a
    // video that was meant to stand still.
    if (mState != VideoState::PrepareForPlay && mState != VideoState::Playing)
        return;
    if (isResting)
        mVideoPlayer->Pause();
    else
        mVideoPlayer->Play();
}

void QelVideoPlayerControl::StopVideoPlay()
{
    // The actions are dropped without being run. The cleared address and the Stop state make
    // OnFile ignore a file that is still on its way.
    mComptleteCall = {};
    mPlayEndCall = {};
    mWanted.clear();
    mState = VideoState::Stop;
    mFade.Hide();
    mVideoPlayer->SetUrl("");
    mVideoPlayer->Release();
    mVideoPlayer->SetVolume(0);
}

void QelVideoPlayerControl::StopVideoPlayer(bool isRelease)
{
    mVideoPlayer->SetVolume(0);
    if (!isRelease) {
        // Loading is left as it is, so that a file being fetched is still accepted when it comes.
        if (mState == VideoState::Playing)
            mState = VideoState::Stop;
        return mVideoPlayer->Stop();
    }
    mFade.Hide();
    mVideoPlayer->SetUrl(""); // going back would fetch the first frame anew
    mVideoPlayer->Release();
}

// --- What is seen and heard

void QelVideoPlayerControl::SetRawImgAlpha(float alpha)
{
    mFade.Hide();
    mRawImg->SetColor({1, 1, 1, alpha});
}

void QelVideoPlayerControl::PlaySound(bool isSound)
{
    if (!Qel::QelGameEntryBase::Setting->GetBool("Setting.MusicMuted", false))
        mVideoPlayer->SetVolume(isSound ? 1 : 0);
}

bool QelVideoPlayerControl::IsPlaying() const
{
    // Can be asked before Init has made the player; Url can't.
    return mVideoPlayer && mVideoPlayer->IsPlaying();
}

const std::string& QelVideoPlayerControl::Url() const
{
    return mVideoPlayer->Url();
}

}
