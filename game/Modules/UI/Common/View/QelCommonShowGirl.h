#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/PhotoFade.h"

namespace Engine {
class Image;
class Text;
class VideoPlayer;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelPhotoData;
struct QelDownloadResData;

// A photograph's picture. A placeholder stands in its place while it is still to be fetched, and for photographs that
// the player doesn't own. A tap opens the details.
class QelCommonShowGirl : public Qel::WithChildren<Engine::Component>
{
public:
    bool mIsAddClick = true; // taps open the details

    // Only a photograph that the player owns; the red placeholder for all others.
    void SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isBig, bool isRed);
    // Owned or not.
    void SetDataNo(QelPhotoData* photo, Qel::QelUGuiFormBase* form, bool isBig, bool isRed);
    // A picture of the resource server that belongs to no photograph.
    void ShowDataByUrl(const std::string& url, Qel::QelUGuiFormBase* form);

    QelPhotoData* PhotoData() const { return mPhotoData; }
    Engine::Image* Image() const { return mImg_Grid; }
    bool IsShown() const { return mIsShown; } // the picture itself, and no placeholder
    Engine::VideoPlayer* VideoPlayer() const { return mVideoPlayer; }

    void OnCreated() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("opens", &QelCommonShowGirl::mIsAddClick);
    }

private:
    void Empty();
    const std::string& Owner() const; // by which the pictures are given back
    void Load(const std::string& url, bool isLocal);
    void ShowPlaceholder(bool isRed);
    void ShowHint(const QelPhotoData& photo);
    void ShowInfo();
    void OnFile(const QelDownloadResData& file);
    void OnPhotoClick();

    QelPhotoData* mPhotoData = nullptr;
    Engine::Image* mImg_Grid = nullptr;
    Engine::Node *mImg_ABProjection = nullptr, *mImg_ABProjection2 = nullptr;
    Engine::Ref<Qel::QelUGuiFormBase> mUGuiForm;
    Engine::Text* mDebugInfoText = nullptr;
    Engine::VideoPlayer* mVideoPlayer = nullptr;
    std::string ImgUrl;
    bool mIsImageBig = false, mIsShown = false;
    int mRequest = 0; // a cell that is used again ignores what was asked for before
    PhotoFade mFade, mHintFade;
    Engine::Image* mImg_Hint = nullptr; // under the padlock
};

}
