#pragma once

#include "game/Modules/UI/Common/View/PhotoFade.h"
#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelHomePlayBtn;
class QelPhotoData;
struct QelDownloadResData;
class QelVideoPlayerControl;

// A photograph over the whole screen that comes alive: its picture, and above it its video. What is missing is fetched,
// and shown as soon as it is there.
class QelSlideVideoMask : public QelBgResAdaptation
{
public:
    bool IsRefreshAdaptation = true; // covers the screen

    // Without `isDefaultPlay` only the picture shows.
    void SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isLoopVideo, bool isImgB, bool isDefaultPlay);
    // Something of the resource server that belongs to no photograph.
    void SetDataByVideoUrl(const std::string& url, Qel::QelUGuiFormBase* form);
    void SetDataByImageUrl(const std::string& url, Qel::QelUGuiFormBase* form);
    void StopVideo();
    void ShowPhotoInfo();

    QelPhotoData* PhotoData() const { return mPhotoData; }
    QelVideoPlayerControl* VideoPlayer() const { return mVideoPlayer; }

    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<QelBgResAdaptation>();
        d.Field("covers", &QelSlideVideoMask::IsRefreshAdaptation);
    }

private:
    std::string Owner() const;
    void Begin(QelPhotoData* photo, Qel::QelUGuiFormBase* form);
    void LoadImage(const std::string& url);
    void PlayVideo(const std::string& url, bool isLocal);
    void ShowNames();
    void OnFile(const QelDownloadResData& file);

    Engine::Image* mImg_Girl = nullptr;
    QelVideoPlayerControl* mVideoPlayer = nullptr;
    QelHomePlayBtn* mPlayBtn = nullptr; // not every page has these
    Qel::QelUILocalization *mTxt_Name = nullptr, *mTxt_Describe = nullptr;
    Engine::Text* DebugText = nullptr;
    PhotoFade mFade;

    QelPhotoData* mPhotoData = nullptr;
    Engine::Ref<Qel::QelUGuiFormBase> mUGuiForm;
    std::string VideoUrl, ImgUrl;
    bool mIsLoopVideo = true, mIsImageBig = false, mIsDefaultPlay = false;
    int mRequest = 0; // a page that is used again ignores the pictures that were asked for before
};

}
