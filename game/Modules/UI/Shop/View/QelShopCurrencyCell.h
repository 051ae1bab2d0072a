#pragma once

#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

namespace Lumara {

class QelCommonPropAndAmount;

// A heap of one thing: gold, diamonds, a helper. The end of all advertisements lies among them too, and leads to a form
// of its own.
class QelShopCurrencyCell : public QelShopBaseCell
{
public:
    void InitData(QelShopData* shopData, UGuiForm* form) override;
    void SetIsBest(bool isBest) override;
    void OnCreated() override;

private:
    void RefreshData() override;
    void OnClick_OpenOther();
    bool IsNoAds() const;
    int Background() const;

    QelCommonPropAndAmount* mPropAndAmount = nullptr;
    Qel::QelImageList* mImageBackList = nullptr;
    Qel::QelUILocalization* mTxt_Name = nullptr; // of helpers; gold needs none
    Engine::Node* mTipsBtn = nullptr;
};

}
