#pragma once

#include "framework/UI/UICell.h"

namespace Engine {
class Skeleton;
}
namespace Qel {
class QelUGuiFormBase;
}

namespace Lumara {

class QelCommonShowGirl;
class QelPhotoData;

// A photograph of a series without chapters. The one that comes with all others lies there wrapped, and unwraps itself
// the first time that the player sees it.
class QelPhotoThemeCell : public Qel::UICell
{
public:
    void SetData(QelPhotoData* photo, Qel::QelUGuiFormBase* form);

    void OnCreated() override;

private:
    void Unwrap();
    void OnAnimationEnd(const std::string& animation);

    QelCommonShowGirl* mCommonShowGiridMask = nullptr;
    Engine::Skeleton* mRevealAnim = nullptr;
    Engine::Node* mTxt_Name = nullptr;
    QelPhotoData* mPhotoData = nullptr;
};

}
