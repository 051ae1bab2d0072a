#pragma once

#include "framework/UI/UICell.h"

namespace Engine {
class Image;
class Skeleton;
class Text;
}
namespace Qel {
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelCommonShowGirl;
class QelPhotoSeriesInfo;

// A series in the album: its newest photograph, and how much of it the player has, or when it opens.
class QelPhotoCell : public Qel::UICell
{
public:
    using OnTap = Engine::Delegate<void(const QelPhotoSeriesInfo&)>;

    void SetData(const QelPhotoSeriesInfo& info, Qel::QelUGuiFormBase* form, OnTap onTap);
    // Marks the cell when it is the one that the album shows.
    void ShowMark(const QelPhotoSeriesInfo* current);

    void OnCreated() override;

private:
    Engine::Node *mPropBox = nullptr, *mUnlockBox = nullptr, *mImg_Sele = nullptr;
    Engine::Image* mImg_Prop = nullptr;
    Qel::QelUILocalization *mTxt_Name = nullptr, *mTxt_Unlock = nullptr;
    Engine::Text* mTxt_Prop = nullptr;
    Engine::Skeleton* IsBayBoad = nullptr;
    QelCommonShowGirl* mCommonShowGiridMask = nullptr;

    const QelPhotoSeriesInfo* mInfo = nullptr;
    OnTap mOnTap;
};

}
