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
    const std::string name = QelReissueRegister::SellerOf(item.InfoId(), source);
    const Seller* seller = QelReissueRegister::Find(name);
    return Order(item, {name, source}, seller ? seller->Promise(item) : "");
}

ShopOrder ShopDeliveries::Order(const QelShopData& item, const SellerSign& seller, const std::string& promise)
{
    return {.shopId = item.InfoId(),
            .source = seller.form,
            .soldBy = seller.name,
            .promise = promise,
            .rewards = item.RewardData(),
            .families = item.RewardData().empty() ? std::vector<int>() : item.Families(),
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
        if (Seller* seller = QelReissueRegister::Find(order.soldBy))
            seller->OnSold(order);
        else if (!order.soldBy.empty())
            throw std::runtime_error("nobody is called " + order.soldBy);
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
    const QelRewardDataList rewards = Grant(order);
    if (!rewards.empty())
        Count(PayStep::Reward, "Reward");
    Rewards::Show(rewards, order.source, {mShop, [order] {
                                              if (Seller* seller = QelReissueRegister::Find(order.soldBy))
                                                  Engine::Guarded("seller", [&] { seller->OnSeen(order); });
                                          }});
    if (!isPush)
        return;
    if (shopData)
        ItemSold.PushNow(mShop, shopData);
    ItemChanged.PushNow(mShop, shopData);
}

// Answers what is to be shown. Tickets alone fly off the button that was pressed.
QelRewardDataList ShopDeliveries::Grant(const ShopOrder& order)
{
    QelRewardDataList rewards = *order.rewards;
    const bool hasRewards = !rewards.empty();
    const QelElementDevelopData* family = QelElementDevelopService::Instance().FirstNew(order.families);
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::DevelopingProps);
    if (family && prop)
        rewards.emplace_back(prop->Id(), 1, family->Info->Id());
    rewards = QelCommonService::MergeRewardRun(rewards, order.tickets);
    for (const QelRewardData& reward : rewards)
        Engine::Guarded("reward", [&] { reward.Add(order.source); });
    return hasRewards ? rewards : QelRewardDataList();
}

}
