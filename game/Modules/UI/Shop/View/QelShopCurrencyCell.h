#pragma once

#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

namespace Lumara {

class QelCommonPropAndAmount;
class QelRewardData;

// A heap of one thing, such as gold or diamonds. The end of all advertisements lies among them too, and leads to a form
// of its own.
class QelShopCurrencyCell : public QelShopBaseCell
{
public:
    void InitData(QelShopData* shopData, UGuiForm* form) override;
    void OnCreated() override;

protected:
    void RefreshData() override;
    const QelRewardData* Goods() const; // none where it brings nothing

private:
    void OnClick_OpenOther();
    bool IsNoAds() const;
    int Background() const;

    QelCommonPropAndAmount* mPropAndAmount = nullptr;
    Qel::QelImageList* mImageBackList = nullptr;
    Engine::Node* mTipsBtn = nullptr;
};

}
