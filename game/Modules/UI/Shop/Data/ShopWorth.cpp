/*
 * Works out by how many per cent a money pack beats the usual prices. BonusOf adds up what WorthOf
 * says of each reward and compares the sum with the pack's own price. Gold and diamonds are valued
 * through PriceOfOne, other goods through the gold price of the item that sells them, so gold's
 * price carries most of the result.
 */
#include "game/Modules/UI/Shop/Data/ShopWorth.h"

#include "engine/base/Numbers.h"
#include "game/Base/GameEntry.h"
#include "game/Model/DataTable/QelPropBuyInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

namespace Lumara {

namespace {

PropEnumType KindOf(const QelRewardData& reward)
{
    const QelPropInfo* prop = reward.PropInfo();
    return prop ? PropEnumType(prop->PropEnum) : PropEnumType::None;
}

// The price of one where it is dearest.
float PriceOfOne(PropEnumType currency)
{
    float price = 0;
    // Only packs that hold nothing but this currency tell its price. If there are none it stays 0,
    // and such rewards then add nothing to the worth.
    for (const auto& item : QelShopService::Instance().mQelShopDataList) {
        if (item->CostType() != ShopCostType::Money || item->Info().CellStyle.empty())
            continue;
        const QelRewardDataList& rewards = item->RewardData();
        if (rewards.size() == 1 && rewards[0].count > 0 && KindOf(rewards[0]) == currency)
            price = std::max(price, item->Info().Cost / float(rewards[0].count));
    }
    return price;
}

float WorthOf(const QelRewardData& reward)
{
    const PropEnumType kind = KindOf(reward);
    if (kind == PropEnumType::Gold || kind == PropEnumType::Diamond)
        return PriceOfOne(kind) * float(reward.count);
    // The item's Cost is taken as gold for one piece and turned into money. Goods without a row or
    // an item count as 0.
    const auto* helper = GameEntry::DataTable->Find<QelPropBuyInfo>(int(kind));
    const QelShopData* item = helper ? QelShopService::Instance().GetShopData(helper->ShopID) : nullptr;
    return item ? PriceOfOne(PropEnumType::Gold) * item->Info().Cost * float(reward.count) : 0;
}

}

int ShopWorth::BonusOf(const QelShopData& item)
{
    const float price = item.GetGoodsPriceByNum();
    if (item.CostType() != ShopCostType::Money || price <= 0)
        return 0;
    float worth = 0;
    for (const QelRewardData& reward : item.RewardData())
        worth += WorthOf(reward);
    // Worth 15 at a price of 10 gives 50.01, cut to 50; a float just below 1.5 would otherwise
    // give 49.
    constexpr float Rounding = 0.01f; // the smallest pack is worth its price
    return std::max(Engine::TruncateToInt(double(100 * (worth / price - 1) + Rounding)), 0);
}

}
