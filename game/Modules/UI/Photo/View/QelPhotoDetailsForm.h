#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class PhotoSwipe;
class QelCommonShowGirl;
class QelVideoPlayerControl;

// One photograph in full, alive, with its neighbours to be leafed through. Opened with the photograph; it can be liked
// and saved to the phone's gallery.
class QelPhotoDetailsForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

    QelPhotoData* PhotoData() const { return mPhotoData; }

private:
    void OnTurn(int step);
    QelPhotoData* PhotoAt(int index) const;
    void ShowPhoto();
    void ShowNeighbour(QelCommonShowGirl* place, int step);
    void PlayVideo();

    void ShowView();
    void ShowButtons();
    void OnFile(const QelDownloadResData& file);

    void OnClick_Like();
    void OnClick_Image();
    void OnClick_Video();

    PhotoSwipe* mSwipe = nullptr;
    QelCommonShowGirl *mCommonShowGirid = nullptr, *mBefore = nullptr, *mAfter = nullptr;
    QelVideoPlayerControl* mVideo = nullptr;
    Engine::Node *mImg_Watermark = nullptr, *mBtn_L = nullptr, *mBtn_R = nullptr;
    Engine::Node *mBtn_Video = nullptr, *mBtn_Diamond = nullptr;
    Qel::QelUILocalization *mTxt_Title = nullptr, *mDownVideo_Cost = nullptr;
    Qel::QelImageList *mImg_Like = nullptr, *mVipIcon = nullptr;

    QelPhotoService::Photos PhotoDataLists; // what can be leafed through
    int CurrIndex = 0;
    QelPhotoData* mPhotoData = nullptr;
};

}
