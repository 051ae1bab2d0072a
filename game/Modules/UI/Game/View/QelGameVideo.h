#pragma once

#include "engine/time/Timer.h"
#include "framework/Definition/Enums.h"
#include "game/Modules/UI/Common/View/PhotoFade.h"
#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelHomePlayBtn;
class QelPhotoData;
struct QelDownloadResData;
class QelRawImageTransitionShader;
class QelVideoPlayerControl;

// The photograph of a level: its picture, and above it one of its two videos. What is missing is fetched, and shown as
// soon as it is there.
class QelGameVideo : public QelBgResAdaptation
{
public:
    // The first action runs once, at the video's first frame; the second when one that doesn't loop is over.
    void SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isLoopVideo, Engine::Action playSuccess,
                 Engine::Action playEnd);
    // Again what it showed last; the actions that haven't run yet stay.
    void Replay();
    // Holds the first frame, silently.
    void Hold();
    void Release(); // its video's memory

    // The video alone, without the picture below it.
    void StartTransition();
    void StopTransition();

    // Covers what is around it; loose, it keeps its size and place while that shrinks.
    void Cover();
    void Loosen();

    void PlaySound(bool isSound);
    void SetRawImgAlpha(float alpha);        // of the video
    void SetPlayEndCall(Engine::Action end); // instead of the one given with the photograph
    bool ShowImageStatus() const { return mShowImageStatus; }
    bool ShowVideoStatus() const { return mShowVideoStatus; }
    QelRawImageTransitionShader* RawImageTransition() const { return mRawImageTransition; }

    void OnCreated() override;
    void OnDisabled() override;

private:
    void Show();
    void ShowImage();
    void ShowVideo();
    void ShowDebugText();
    void Fetch(Qel::ResType type, const std::string& name, const std::string& url) const;
    void OnFirstFrame();
    void OnEnd();
    bool IsMine(const QelDownloadResData& file) const;
    void OnFile(const QelDownloadResData& file);
    void OnFileFailed(const QelDownloadResData& file);

    Engine::Node* mImg_ShadowBg = nullptr;
    Engine::Image* mImg_Girl = nullptr;
    Engine::Text* DebugText = nullptr;
    QelHomePlayBtn* mPlayBtn = nullptr; // where the layout has one
    QelVideoPlayerControl* mVideoPlayer = nullptr;
    QelRawImageTransitionShader* mRawImageTransition = nullptr;
    PhotoFade mFade;

    QelPhotoData* mPhotoData = nullptr;
    Engine::Ref<Qel::QelUGuiFormBase> mUGuiForm;
    Engine::Action mPlaySuccess, mPlayEnd;
    std::string mCurrentLoadImagePath;
    bool mIsLoopVideo = true, mShowImageStatus = false, mShowVideoStatus = false;
    Engine::Timer mRetry;
    float mPause = 0; // before what failed to arrive is asked for again
};

}
