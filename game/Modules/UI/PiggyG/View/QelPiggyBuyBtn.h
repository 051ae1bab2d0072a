#pragma once

#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

// Buys what empties the piggy bank. It counts one tap a second, as two of them would break two.
class QelPiggyBuyBtn : public QelShopBtn
{
public:
    void SetDisableClick(bool isDisabled);

    static void Describe(auto& d) { d.template Base<QelShopBtn>(); }

protected:
    void OnClick_Buy() override;
    bool IsHeldBack() const override { return mDisableClick; }

private:
    bool mDisableClick = false; // there is too little in it
    double mLockedUntil = 0;
};

}
