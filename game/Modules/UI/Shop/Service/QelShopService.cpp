/*
 * Takes a purchase from the tap to the goods. ToPay and ShowVideo first write down a ShopOrder,
 * and Buy then chooses the way by the item's cost type: free goods are delivered at once, Exchange
 * takes gold or diamonds, BuyForVideo shows a video and BuyForMoney asks the store. The order goes
 * along on each way, so what is delivered was settled at the tap. Answers of the store end in
 * OnPaid, the late ones by way of OnLatePurchase, for which OrderOf restores the order from its
 * note.
 */
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/scene/Node.h"
#include "engine/time/Timer.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Base/UGuiForm.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Service/OlderOrders.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/Service/ShopScreen.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Localization.h"

#include <algorithm>

using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelPayData;

namespace Lumara {

namespace {

// What somebody has paid for who ordered nothing here, but on his last phone, say. The cheaper version of an item has
// no goods of its own.
QelShopData* ItemAt(int payId, const ShopItems& shop)
{
    const std::string id = std::to_string(payId);
    for (const auto& item : shop.mQelShopDataList) {
        // If item 5 names "12,13" in BelongTo, a payment for 12 is one for item 5. Only a number
        // that no item names is looked up as an item itself, and that may find none.
        if (std::ranges::count(Engine::Split(item->Info().BelongTo, ','), id) > 0)
            return item.get();
    }
    return shop.GetShopData(payId);
}

// Functions and not values, because this is set up before the purchases have been loaded.
const RegisteredFigures sFigures({
    {"Total_purchase_amount", [] { return QelShopService::Instance().GetPaySuccessAmount(); }},
    {"Day_purchase_amount", [] { return QelShopService::Instance().GetDayPaySuccessAmount(); }},
    {"User_Pay", [] { return QelShopService::Instance().GetPaySuccessCount(); }},
    {"purchase_no_time", [] { return QelShopService::Instance().GetLastBuy(); }},
});

}

// --- The start

void QelShopService::OnInitData()
{
    // The order matters: the discounts are drawn from the items, and purchases can only be added
    // once the stored ones are there.
    InitItems();
    InitRecord();
    CheckRedPoint();
    QelDiscountService::Instance().Start();
    MidnightPassed.Add({this, &QelShopService::BeginDay});
}

// What was sold out for a day is there again, as the screens that count down to it have promised.
void QelShopService::BeginDay()
{
    for (const auto& item : mQelShopDataList)
        item->BeginDay();
    CheckRedPoint();
    // No single item: any of them may have changed.
    ItemChanged.Push(this, nullptr);
}

void QelShopService::CheckRedPoint() const
{
    mMark.Refresh();
}

void QelShopService::PageSeen()
{
    mMark.Seen();
}

// --- Buying

void QelShopService::ToPay(QelShopData* shopData, UIFormId formId, ButtonType type, CallBack callBack,
                           VipPrivilegeType privilege)
{
    Buy(shopData, Order(*shopData, formId), type, callBack, privilege);
}

void QelShopService::ToPay(QelShopData* shopData, const SellerSign& seller, const std::string& promise)
{
    // As with the normal button, so an item for gold or a video is paid with gold here. There is
    // no callback; what the seller has to give is in the order.
    Buy(shopData, Order(*shopData, seller, promise), ButtonType::ButtonType_Normal, {},
        VipPrivilegeType::VipPrivilegeType_NULL);
}

void QelShopService::Buy(QelShopData* shopData, const ShopOrder& order, ButtonType type, const CallBack& callBack,
                         VipPrivilegeType privilege)
{
    // Asked only at the tap. OnPaid doesn't ask again, since by then the money has been paid.
    if (!shopData->TodayIsBuy()) {
        UIExtension::ShowTip("PopView.BuyMax.Tips");
        return;
    }
    const float cost = shopData->Info().Cost;
    switch (shopData->CostType()) {
    case ShopCostType::Money:
        return BuyForMoney(shopData, order, callBack);
    case ShopCostType::Free:
        Deliver(shopData, order, callBack);
        return;
    case ShopCostType::Gold:
    case ShopCostType::Diamonds: {
        const bool isGold = shopData->CostType() == ShopCostType::Gold;
        // Only an exchange that worked uses the discount up. For money OnPaid sees to that.
        if (Exchange(isGold ? PropEnumType::Gold : PropEnumType::Diamond, cost, shopData, order, callBack))
            QelDiscountService::Instance().AppBuyCheckDiscountData(shopData);
        return;
    }
    case ShopCostType::Video:
        return BuyForVideo(shopData, order, callBack, privilege);
    case ShopCostType::GoldOrVideo:
        if (type == ButtonType::ButtonType_ADS)
            BuyForVideo(shopData, order, callBack, privilege);
        else if (type == ButtonType::ButtonType_Normal)
            Exchange(PropEnumType::Gold, shopData->GetGoodsPriceByNum(), shopData, order, callBack);
    }
}

bool QelShopService::Exchange(PropEnumType currency, float cost, QelShopData* shopData, const ShopOrder& order,
                              const CallBack& callBack)
{
    // Lives until the method returns, and so spans the payment, the delivery and the way back.
    const Qel::QelSettingHelper::Step purchase(*QelGameEntryBase::Setting);
    // Rounded here but cut off below, so no more is taken than was asked for: 99.6 needs 100 and
    // takes 99.
    if (!CheckCost(Engine::RoundToInt(double(cost)), currency))
        return false;
    QelPlayerService::Instance().AddProp(currency, -Engine::TruncateToInt(double(cost)), Engine::NameOf(order.source));
    if (Deliver(shopData, order, callBack))
        return true;
    // The delivery failed, so exactly the amount taken above goes back.
    QelPlayerService::Instance().AddProp(currency, Engine::TruncateToInt(double(cost)), Engine::NameOf(order.source));
    return false;
}

bool QelShopService::CheckCost(int demand, PropEnumType type, Engine::Delegate<void(bool)> back,
                               const std::string& message)
{
    // False means that the player can't pay now, even if he gets more in the form that opens.
    // Other currencies than gold and diamonds fail without a word.
    if (QelPlayerService::Instance().CheckIsCost(demand, type))
        return true;
    if (type != PropEnumType::Gold && type != PropEnumType::Diamond)
        return false;
    // With the shelves in view a message will do. Then nobody calls back; only the form below is
    // given the callback.
    if (IsShopOpen()) {
        const char* usual = type == PropEnumType::Gold ? "PopView.NotEnoughGold.Tips" : "PopView.NotEnoughDiamond.Tips";
        UIExtension::OpenUIForm(UIFormId::MsgTip,
                                message.empty() ? QelGameEntryBase::Localization->GetString(usual) : message);
    } else {
        // A member, because the form gets a pointer to it and is still open when this method has
        // returned. The next shortage overwrites it.
        mShopInsufficientPropData = {demand, type, std::move(back)};
        UIExtension::OpenUIForm(UIFormId::ShopInsufficientPropForm, &mShopInsufficientPropData);
    }
    return false;
}

bool QelShopService::IsShopOpen()
{
    const auto* shop = UIExtension::GetUIForm<ShopScreen>(UIFormId::ShopForm);
    const UGuiForm* dialog = UIExtension::GetUIForm(UIFormId::ShopDialogForm);
    return (shop && shop->IsShelfShown()) || (dialog && dialog->GetNode()->IsActiveInTree());
}

// --- For money

void QelShopService::BuyForMoney(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack)
{
    // One payment at a time; a second tap only brings a tip.
    if (GameEntry::Platform->IsPaying())
        return UIExtension::ShowTip("PopView.StorePending.Tips");
    // Before the store is asked, since its answer may be there by the time ToPay returns.
    StoreAsked.Push(this, shopData);
    Count(PayStep::Initiate, "initiate");
    // The store is asked for the row that gives the price, while the order names the item. If 5 is
    // sold as 12, the payment is for 12 and the goods are those of 5. The order also goes along as
    // text, for an answer that comes when the callback is gone.
    GameEntry::Platform->ToPay(
        shopData->DiscountAppShopData().InfoId(),
        {this, [this, shopData, order,
                callBack](const QelPayData& answer) { return OnPaid(shopData, order, answer, callBack); }},
        Engine::ToJson(order));
    // Buttons are grey while the store owes an answer. If none comes, they have to hear of that too.
    constexpr float longest = float(Qel::QelPurchases::LongestWait) / 1000 + 0.1f;
    // Not needed if the answer is there already. The extra tenth of a second lets the store's
    // longest wait run out before the buttons look again.
    if (GameEntry::Platform->IsPaying())
        Engine::Timer::AfterReal(longest, {this, [this, shopData] { ItemChanged.Push(this, shopData); }});
}

// True only when the goods were delivered; a paid answer that returns false is kept for another
// try. The item may be null for a late purchase, and then the order alone says what to give.
bool QelShopService::OnPaid(QelShopData* shopData, const ShopOrder& order, const QelPayData& answer,
                            const CallBack& callBack)
{
    Count(PayStep::Callback, "callback", answer.mOrderId);
    if (!answer.IsPaid()) {
        Count(PayStep::Failure, "failure", answer.mOrderId);
        NothingBought.Push(this, shopData);
        return false;
    }
    Count(PayStep::Success, "success", answer.mOrderId);
    // Before anything is recorded, or a purchase that fails and is tried again would be counted
    // each time.
    if (!Deliver(shopData, order, callBack))
        return false;
    // He has it by now, so whatever fails from here on mustn't bring it a second time.
    Engine::Guarded("purchase", [&] {
        AddPayDB(answer);
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Pay, 1);
        if (shopData)
            QelDiscountService::Instance().AppBuyCheckDiscountData(shopData);
    });
    return true;
}

void QelShopService::DeliverLatePurchases()
{
    // Late answers are matched with the items, so OnInitData must have run before this.
    GameEntry::Platform->SetShop({this, &QelShopService::OnLatePurchase});
}

bool QelShopService::OnLatePurchase(const QelPayData& answer, const std::string& note)
{
    const ShopOrder order = OrderOf(answer, note);
    if (!order.rewards) { // it waits until there is something that it can be for
        QelDebug::Error(Engine::Format("Somebody paid for {0}, which brings nothing now", answer.mPayId));
        return false;
    }
    // Without a callback, as the one given at the tap didn't survive.
    return OnPaid(GetShopData(order.shopId), order, answer, {});
}

// The oldest games have only noted the item, and of what was ordered on another phone there is no note here at all.
// Then it is what the item brings today; without a list of rewards where that is nothing.
ShopOrder QelShopService::OrderOf(const QelPayData& answer, const std::string& note) const
{
    const auto noted = note.empty() ? ShopOrder{.source = UIFormId::ShopForm} : OlderOrders::Read(note);
    const QelShopData* item = note.empty() ? ItemAt(answer.mPayId, *this) : GetShopData(noted.shopId);
    // Noted rewards are final, even if the item is no longer sold. With neither rewards nor an
    // item the order goes back without a list, and OnLatePurchase lets it wait.
    if (noted.rewards || !item)
        return noted;
    ShopOrder order = Order(*item, noted.source);
    // What was promised at the tap counts more than what the item promises today.
    if (!noted.promise.empty())
        order.promise = noted.promise;
    // An empty list is fine as long as there is a promise to keep. With neither, taking the list
    // away tells OnLatePurchase not to deliver.
    if (order.promise.empty() && order.rewards->empty())
        order.rewards.reset();
    return order;
}

// --- For a video

void QelShopService::ShowVideo(QelShopData* shopData, UIFormId source, CallBack callBack, VipPrivilegeType privilege)
{
    // This way doesn't pass through Buy, so neither the limit nor the cost type is looked at here.
    BuyForVideo(shopData, Order(*shopData, source), callBack, privilege);
}

void QelShopService::BuyForVideo(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack,
                                 VipPrivilegeType privilege)
{
    // Holds copies, because the video ends long after this method has returned.
    const auto give = [this, shopData, order, callBack] { return VideoSuccess(shopData, order, callBack); };
    // Who has the privilege gets the goods at once, in the same way as after a video. Without a
    // named privilege there is a video for everybody.
    if (privilege != VipPrivilegeType::VipPrivilegeType_NULL && QelVipService::Instance().HasPrivilege(privilege))
        give();
    else
        Rewards::ForVideo(shopData->Info().SceneId, {this, give});
}

}
