#pragma once

#include "framework/UI/UICell.h"

namespace Engine {
class Skeleton;
class Text;
}
namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class FamilyFace;
class QelElementDevelopData;
class UGuiForm;

// A family in the list of goods. A tap improves it, or leads to where it can be won.
class QelElementDevelopCell : public Qel::UICell
{
public:
    void SetData(QelElementDevelopData& data, UGuiForm* form);
    bool Shows(const QelElementDevelopData& data) const { return mData == &data; }

    void OnCreated() override;

private:
    void ShowOpen();
    void ShowLocked();
    void ShowOffer();
    void PlayQuickUpgrade();
    void OnClick_OpenLevelUp();
    void Jump() const;

    Qel::QelImageList *mBg = nullptr, *mPowerBg = nullptr; // a picture for each quality
    FamilyFace* mFace = nullptr;
    Engine::Text *mTxt_Power = nullptr, *mDebug = nullptr;
    Engine::Node *mImg_Unlock = nullptr, *mImg_UnlockMask = nullptr;
    Engine::Node* mImg_Offer = nullptr; // there is gold enough to improve it
    Qel::QelUILocalization* mTxt_UnlockDes = nullptr;
    Engine::Skeleton* mQuickUpgradeAnim = nullptr;

    QelElementDevelopData* mData = nullptr;
    UGuiForm* uGuiForm = nullptr;
};

}
