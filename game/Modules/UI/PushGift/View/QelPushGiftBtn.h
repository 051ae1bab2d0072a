#pragma once

#include "game/Modules/UI/PushGift/Data/QelPushGiftDataItem.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

// Buys a pushed offer, at the price of the item that it names.
class QelPushGiftBtn : public QelShopBtn
{
public:
    void SetOffer(const QelPushGiftDataItem& offer);

    static void Describe(auto& d) { d.template Base<QelShopBtn>(); }

protected:
    void OnClick_Buy() override;

private:
    QelPushGiftDataItem mOffer;
};

}
