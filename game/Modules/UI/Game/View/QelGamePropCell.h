#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Engine {
class Image;
class Text;
}
namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelPropInfo;
class UGuiForm;

// A helper below the board: how many there are, whether one is free, or from which level on it helps.
class QelGamePropCell : public Qel::WithChildren<Engine::Component>
{
public:
    void InitPropData(PropEnumType propType, UGuiForm* gameForm);
    void ShowPropMask(); // its face: locked, or what there is of it

    void OnCreated() override;

private:
    bool IsUnlocked() const;
    void ShowPropCount();
    std::string GuideKey() const;
    void ShowUnlock(); // explains the helper once
    bool CanBeExplained() const;
    void ShowGuide();

    bool TakeClick();
    void ClickProp();
    void LockProp();

    Engine::Node *mNormalTransform = nullptr, *mLockTransform = nullptr, *mTF_FreeNode = nullptr;
    Engine::Image *mImg_PropIcon = nullptr, *mImg_Add = nullptr;
    Engine::Text* mText_PropCount = nullptr;
    Qel::QelUILocalization* mText_LevelUnLock = nullptr;

    PropEnumType mPropEnumType = PropEnumType::None;
    const QelPropInfo* mPropInfo = nullptr;
    Engine::Ref<UGuiForm> mGameForm;
    Engine::Timer mGuideDue;
    bool mIsShowPropGuide = false;
};

}
