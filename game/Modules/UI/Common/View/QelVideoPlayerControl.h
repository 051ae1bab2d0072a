#pragma once

#include "framework/Definition/Enums.h"
#include "game/Modules/UI/Common/View/PhotoFade.h"
#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

namespace Engine {
class RawImage;
class VideoPlayer;
}
namespace Qel {
class QelResourceLoaderCacheData;
}

namespace Lumara {

enum class VideoState : int
{
    Loading = 1,
    PrepareForPlay = 2,
    Playing = 3,
    Stop = 4
};

// Plays a photograph's video on the raw image beside it, wherever the file is. Until the first frame is there, the
// picture is transparent: what lies below it is seen, never a black frame.
//
//     mVideo->SetData(photo->GetVideoUrl(true), form->GetNode()->Name(), photo->IsLocal(),
//                     {this, [this] { mVideo->SetRawImgAlpha(1); }}, {}, true, true);
class QelVideoPlayerControl : public QelBgResAdaptation
{
public:
    // The first action runs once, at the first frame; the second when a video that doesn't loop is over. Without
    // `isDefaultPlay` the old video only stops.
    void SetData(const std::string& videoUrl, const std::string& formName, bool isLocal, Engine::Action ac,
                 Engine::Action acEnd, bool isLoop, bool isDefaultPlay);
    // Goes on at once with a video that was stopped at its first frame; false when it isn't that one.
    bool PlayHeld(const std::string& videoUrl, Engine::Action ac, Engine::Action acEnd);
    void SetIsResting(bool isResting);    // stands still as long as nobody can see it
    void StopVideoPlay();                 // for good, and gives its memory back
    void StopVideoPlayer(bool isRelease); // back to the first frame, which stays to be seen unless it is released

    void SetRawImgAlpha(float alpha);
    void Appear() { mFade.Show(); } // gently
    void PlaySound(bool isSound);   // silent as long as the player wants no music
    void SetPlayEndCall(Engine::Action end) { mPlayEndCall = std::move(end); }

    bool isVideoPlayer() const { return mVideoPlayer != nullptr; }
    bool IsPlaying() const;
    const std::string& Url() const; // of the file that is played
    VideoState State() const { return mState; }

    bool mIsAdaptation = false; // covers the screen by itself

    void OnCreated() override { Init(); }
    void OnStarted() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<QelBgResAdaptation>();
        d.Field("covers", &QelVideoPlayerControl::mIsAdaptation);
    }

private:
    void Init();
    void OnFile(Qel::CallBackStatus status, const std::string& path, Qel::QelResourceLoaderCacheData* data);
    void OnPrepared();
    void OnFrameReady();
    void OnEnd();
    void OnError(const std::string& error);

    Engine::RawImage* mRawImg = nullptr;
    Engine::VideoPlayer* mVideoPlayer = nullptr;
    PhotoFade mFade;
    Engine::Action mComptleteCall, mPlayEndCall;
    std::string mWanted; // the address that was asked for last; empty once it has stopped
    VideoState mState = VideoState::Loading;
};

}
