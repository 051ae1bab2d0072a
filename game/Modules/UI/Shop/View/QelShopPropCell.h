#pragma once

#include "game/Modules/UI/Shop/View/QelShopCurrencyCell.h"

namespace Lumara {

// A helper, with its name: not everybody knows it by its picture yet.
class QelShopPropCell : public QelShopCurrencyCell
{
public:
    void OnCreated() override;

private:
    void RefreshData() override;

    Qel::QelUILocalization* mTxt_Name = nullptr;
};

}
