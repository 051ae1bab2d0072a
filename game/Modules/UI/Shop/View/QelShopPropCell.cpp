/*
 * Adds the prop's name to a currency cell and sets it anew at each refresh, after the base class
 * has done its part.
 */
#include "game/Modules/UI/Shop/View/QelShopPropCell.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelShopPropCell> sRegistered("QelShopPropCell");

void QelShopPropCell::OnCreated()
{
    QelShopCurrencyCell::OnCreated();
    mTxt_Name = Child<Qel::QelUILocalization>("mTxt_Name");
}

void QelShopPropCell::RefreshData()
{
    QelShopCurrencyCell::RefreshData();
    // Goods and their prop can each be absent, so both are checked before the name is read.
    const QelPropInfo* prop = Goods() ? Goods()->PropInfo() : nullptr;
    mTxt_Name->SetKey(prop ? prop->Name : "", "");
}

}
