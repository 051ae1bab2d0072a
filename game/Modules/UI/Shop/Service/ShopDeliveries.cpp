#include "game/Modules/UI/Shop/Service/ShopDeliveries.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void ShopDeliveries::Count(PayStep step, const std::string& name, const std::string& order)
{
    QelAnalyticsService::Instance().SendSDKSuccessful("Pay", int(step), name, order);
}

ShopOrder ShopDeliveries::Order(const QelShopData& item, UIFormId source)
{
    ShopOrder order = Order(item, source, "");
    if (const Seller* seller = QelReissueRegister::Find(order.seller))
        order.promise = seller->Promise(item);
    return order;
}

ShopOrder ShopDeliveries::Order(const QelShopData& item, UIFormId source, const std::string& promise)
{
    const QelElementDevelopData* family = item.RewardData().empty() ? nullptr : item.CreatOtherRewardData();
    return {.shopId = item.InfoId(),
            .source = source,
            .seller = QelReissueRegister::SellerOf(item.InfoId(), source),
            .promise = promise,
            .rewards = item.RewardData(),
            .family = family ? family->Info->Id() : 0,
            .tickets = item.ExtraScoreReward()};
}

bool ShopDeliveries::Deliver(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack)
{
    const Qel::QelSettingHelper::Step purchase(*QelGameEntryBase::Setting);
    if (!HandOver(shopData, order))
        return false;
    ShowRewardForm(shopData, order, true);
    Engine::Guarded("purchase", [&] { callBack(shopData); });
    return true;
}

bool ShopDeliveries::VideoSuccess(QelShopData* shopData, UIFormId source, const CallBack& callBack)
{
    return VideoSuccess(shopData, Order(*shopData, source), callBack);
}

bool ShopDeliveries::VideoSuccess(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack)
{
    const Qel::QelSettingHelper::Step purchase(*QelGameEntryBase::Setting);
    if (!HandOver(shopData, order))
        return false;
    Qel::QelDebug::LogD(Engine::Format("====VideoSuccess{0}:::{1}", order.shopId, Engine::NameOf(order.source)));
    Engine::Guarded("video purchase", [&] { callBack(shopData); }); // here it comes before the news
    ShowRewardForm(shopData, order, true);
    return true;
}

bool ShopDeliveries::HandOver(QelShopData* shopData, const ShopOrder& order)
{
    try {
        if (Seller* seller = QelReissueRegister::Find(order.seller))
            seller->OnSold(order);
    } catch (const std::exception& error) {
        Engine::LogException("seller", error);
        return false;
    }
    if (shopData) {
        shopData->AddBuyCount();
        shopData->AddReceiveCount();
    }
    return true;
}

void ShopDeliveries::ShowRewardForm(QelShopData* shopData, UIFormId formId, bool isPush)
{
    ShowRewardForm(shopData, Order(*shopData, formId), isPush);
}

void ShopDeliveries::ShowRewardForm(QelShopData* shopData, const ShopOrder& order, bool isPush)
{
    const QelRewardDataList rewards = Grant(shopData, order);
    if (!rewards.empty())
        Count(PayStep::Reward, "Reward");
    Rewards::Show(rewards, order.source, {mShop, [order] {
                                              if (Seller* seller = QelReissueRegister::Find(order.seller))
                                                  Engine::Guarded("seller", [&] { seller->OnSeen(order); });
                                          }});
    if (!isPush)
        return;
    if (shopData)
        ItemSold.PushNow(mShop, shopData);
    ItemChanged.PushNow(mShop, shopData);
}

// Answers what is to be shown. Tickets alone fly off the button that was pressed.
QelRewardDataList ShopDeliveries::Grant(const QelShopData* shopData, const ShopOrder& order)
{
    QelRewardDataList rewards = *order.rewards;
    const bool hasRewards = !rewards.empty();
    // He may have got the family otherwise by now: then it is the next one.
    const QelElementDevelopData* family = QelElementDevelopService::Instance().GetElementDevelopData(order.family);
    if (family && family->IsCollect())
        family = shopData ? shopData->CreatOtherRewardData() : nullptr;
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::DevelopingProps);
    if (family && prop)
        rewards.emplace_back(prop->Id(), 1, family->Info->Id());
    rewards = QelCommonService::MergeRewardRun(rewards, order.tickets);
    for (const QelRewardData& reward : rewards)
        Engine::Guarded("reward", [&] { reward.Add(order.source); });
    return hasRewards ? rewards : QelRewardDataList();
}

}
