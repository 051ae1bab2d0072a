#pragma once

#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

// Buys the past series that is looked at.
class QelPastGiftShopBtn : public QelShopBtn
{
public:
    static void Describe(auto& d) { d.template Base<QelShopBtn>(); }

protected:
    void OnClick_Buy() override;
};

}
