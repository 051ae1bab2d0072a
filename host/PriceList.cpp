#include "host/PriceList.h"

#include "engine/base/Format.h"
#include "framework/Phone/Phone.h"
#include "framework/Platform/QelPayData.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "kit/Events.h"
#include "kit/Tables.h"

#include <cmath>

namespace Host {

PriceList::PriceList(Qel::Phone& phone) : mPhone(phone)
{
    Kit::Modules::Find<Kit::Events>()->Subscribe(Kit::ReadTableSuccess::EventId(), {this, &PriceList::OnTable});
}

void PriceList::OnTable(Engine::Object*, Kit::EventArgs& e)
{
    constexpr int ForMoney = 1; // the column CostType
    if (!static_cast<Kit::ReadTableSuccess&>(e).assetPath.ends_with("/ShopInfo.txt"))
        return;
    Qel::QelPayList products;
    products.mType = 1;
    for (const Lumara::QelShopInfo& row : Kit::Modules::Find<Kit::Tables>()->All<Lumara::QelShopInfo>()) {
        if (row.CostType != ForMoney)
            continue;
        Qel::QelPayData& product = products.mValue.emplace_back();
        product.mPayId = row.Id();
        product.mPrice = Engine::Format("${0}", row.Cost);
        product.mPriceAmountMicros = std::llround(double(row.Cost) * 100) * 10'000;
        product.mPriceCurrencyCode = "USD";
    }
    mPhone.Tell("PaymentDataList", Qel::QelModelBase::Serialization2(products));
}

}
