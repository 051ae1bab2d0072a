#pragma once

#include "game/Modules/UI/Common/View/RewardRow.h"
#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

namespace Lumara {

// A pack with several things in it, all in sight. A family of goods that the player doesn't have yet takes the place of
// its picture.
class QelShopGiftCell : public QelShopBaseCell
{
public:
    void InitData(QelShopData* shopData, UGuiForm* form) override;
    void OnCreated() override;

private:
    void RefreshData() override;
    void AlignRewards();
    void ShowPicture();

    RewardRow mRewards;
    Qel::QelImageList* mImg_BackList = nullptr;
    Qel::QelUILocalization* mTxt_Name = nullptr;
    Engine::Node *mImg_Gift = nullptr, *mFamily = nullptr;
};

}
