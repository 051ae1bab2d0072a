#pragma once

#include "framework/UI/UICell.h"

namespace Engine {
class Image;
}
namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class QelPhotoSeriesInfo;
class UGuiForm;

// A series in the home page's box: its picture, its name or when it opens, and by colour how hard it is. A tap brings
// its photograph into view.
class QelHeadCell : public Qel::UICell
{
public:
    void SetData(const QelPhotoSeriesInfo* info, UGuiForm* form);
    void ShowSelectStatus();
    void ShowNameBgColor();
    void OnClick_SelectSeries();

    void OnCreated() override;
    void OnEnabled() override;

private:
    bool IsOpen() const; // can be chosen
    void ShowLock();

    Engine::Node *mUnlockMask = nullptr, *mUnlockImg = nullptr, *mSelectImage = nullptr;
    Engine::Image* mIcon = nullptr;
    Qel::QelImageList* mNameBg = nullptr;
    Qel::QelUILocalization* mNameTxt = nullptr;
    Engine::Ref<UGuiForm> mUGuiForm;
    const QelPhotoSeriesInfo* mInfo = nullptr;
};

}
