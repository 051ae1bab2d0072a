#pragma once

#include "framework/UI/UICell.h"

#include <array>

namespace Engine {
class Text;
}
namespace Qel {
class QelImageList;
}

namespace Lumara {

class QelPermitInfoData;
class QelPermitRewardCell;

// A level of the pass, as a stop on the way. A tap collects all that it has for the player.
class QelPermitCell : public Qel::UICell
{
public:
    void SetData(int index);

    void OnCreated() override;

private:
    void OnClick_Collect();

    std::array<QelPermitRewardCell*, 3> mRewards{};
    QelPermitInfoData* mPermitInfoData = nullptr;
    Qel::QelImageList* mLVBg = nullptr;
    Engine::Text* mLVText = nullptr;
    Engine::Node *mDownProBg = nullptr, *mProImage = nullptr, *mUpProBg = nullptr, *mUpProImage = nullptr;
    Engine::Node *mUnlockMask = nullptr, *mUnlockImage = nullptr;
};

}
