#pragma once

#include "framework/UI/WithChildren.h"
#include "framework/Util/Control/QelSkinList.h"
#include "game/Modules/UI/Photo/Data/ChallengeMode.h"

namespace Qel {
class QelImageList;
class QelTextExpand;
class QelUILocalization;
}

namespace Lumara {

class QelPhotoData;
class QelPhotoMainData;
class QelUnlockInfo;

// The button on a photograph that plays for it. It tells how hard that is, or why it can't be done yet.
class QelHomePlayBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(QelPhotoData* data);
    void OnClick_Play();

    ChallengeMode Mode() const { return mChallengeMode; }

    void OnCreated() override;

private:
    struct Look;

    void ShowCell();
    ChallengeMode FindMode() const;
    void Show(const Look& look);
    void ShowClosed(const std::string& key, const QelUnlockInfo* unlock);
    const QelUnlockInfo* Unlock() const;     // of this chapter
    const QelUnlockInfo* NextUnlock() const; // of the one after it
    static void ShowTip(const std::string& key, const QelUnlockInfo* unlock);

    Engine::Node* mCell = nullptr;
    Qel::QelImageList *mImg_Tip = nullptr, *mBtnBg = nullptr;
    Engine::Node* mTF_LockIcon = nullptr;
    Qel::QelSpineList* mSpineList = nullptr;
    Qel::QelUILocalization *mTxt_Name = nullptr, *mTxt_Tip = nullptr;
    Qel::QelTextExpand* mTextExpand_Title = nullptr;

    QelPhotoData* mPhotoData = nullptr;
    QelPhotoMainData* mPhotoMainData = nullptr;
    ChallengeMode mChallengeMode = ChallengeMode::None;
    bool isShowPlay = true;
};

}
