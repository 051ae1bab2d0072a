#pragma once

#include "framework/UI/WithChildren.h"

namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

class Countdown;
class QelShopBtn;
class QelShopData;
class UGuiForm;

// Something on a shelf of the shop: what it is, what it costs, what it saves, and how long that lasts. Its layout may
// leave out any mark.
class QelShopBaseCell : public Qel::WithChildren<Engine::Component>
{
public:
    // None hides it. Pictures belong to the form.
    virtual void InitData(QelShopData* shopData, UGuiForm* form);
    // Shows it anew, or hides it while it isn't on offer. Answers whether it shows.
    bool ShopCellIsShow();
    const QelShopData* ShopData() const { return mShopData; }

    void OnCreated() override;

protected:
    virtual void RefreshData() {} // what it brings
    const std::string& Owner() const;

    QelShopData* mShopData = nullptr;
    UGuiForm* uGuiForm = nullptr;
    QelShopBtn* mShopBuyBtn = nullptr;

private:
    void ShowDaily();
    void ShowDiscount();

    Engine::Node *mImg_fiery = nullptr, *mImg_New = nullptr, *mDiscountBox = nullptr;
    Qel::QelUILocalization *mTxt_Discount = nullptr, *mText_Daily = nullptr;
    Countdown* mTxt_Time = nullptr;
};

}
