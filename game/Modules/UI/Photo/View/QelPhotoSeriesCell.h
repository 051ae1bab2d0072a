#pragma once

#include "framework/UI/UICell.h"

#include <array>

namespace Qel {
class QelImageList;
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelCommonShowGirl;
class QelPhotoMainData;

// A chapter: what the player has won of it, with a place for each photograph that is still missing.
class QelPhotoSeriesCell : public Qel::UICell
{
public:
    void SetData(const QelPhotoMainData& chapter, Qel::QelUGuiFormBase* form, int index);

    void OnCreated() override;

private:
    Engine::Node* mUnlockBox = nullptr;
    Qel::QelImageList* mImgBg = nullptr;
    Qel::QelUILocalization *mTxt_Name = nullptr, *mTxt_Unlock = nullptr;
    std::array<QelCommonShowGirl*, 4> mCommonShowGiridMask{};
};

}
