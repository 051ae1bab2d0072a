#pragma once

#include "engine/time/Task.h"
#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftData.h"

namespace Engine {
class CanvasGroup;
class Skeleton;
}
namespace Qel {
class QelImageList;
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelCommonShowGirl;
class QelRankScoreCell;

// A step of the chain: a leaf on the pond with a gift on it, and the button that takes it.
class QelInfiniteGiftCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(const QelInfiniteGiftData& data, Qel::QelUGuiFormBase* form);
    void RefreshData(); // the button's face
    // The button goes, the gift flies up, and a tick stays.
    Engine::Task<> StartBtnEffect();

    void OnCreated() override;

private:
    void OnClick_Buy();
    void ShowLock();
    void ShowReward(Qel::QelUGuiFormBase* form);
    void ShowPhotos(Qel::QelUGuiFormBase* form);
    bool IsCurrent() const;

    QelInfiniteGiftData mQelInfiniteGiftData;
    Qel::QelImageList *mImage_Bg = nullptr, *mFace = nullptr;
    Engine::Node *mImage_Highlight = nullptr, *mImage_Check = nullptr, *mImage_Video = nullptr, *mBtn_Buy = nullptr;
    Engine::Node *mPhotoBox = nullptr, *mPropBox = nullptr;
    Engine::Vec2 mPropHome;
    Engine::CanvasGroup* mPropFade = nullptr;
    Engine::Skeleton* mImage_Unlock = nullptr;
    Qel::QelUILocalization* mText_Price = nullptr;
    QelRankScoreCell* mRankScoreCell = nullptr;
    std::vector<QelCommonShowGirl*> mPhotoList;
    RewardRow mRewards;
};

}
