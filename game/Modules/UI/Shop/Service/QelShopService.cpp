#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Node.h"
#include "engine/time/Timer.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/View/QelShopForm.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Localization.h"

using Qel::CallBackStatus;
using Qel::QelDebug;
using Qel::QelPayData;

namespace Lumara {

namespace {

// As what a product was sold last. A discounted item goes by another one's name in the store, and an answer that comes
// after a restart knows only that.
std::string SoldAsKey(int payId)
{
    return Engine::Format("ShopSoldAs{0}", payId);
}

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
    if (!shopData->TodayIsBuy()) {
        UIExtension::ShowTip("PopView.BuyMax.Tips");
        return;
    }
    const float cost = shopData->Info().Cost;
    switch (shopData->CostType()) {
    case ShopCostType::Money:
        return BuyForMoney(shopData, formId, callBack);
    case ShopCostType::Free:
        Deliver(shopData, formId, callBack);
        return;
    case ShopCostType::Gold:
    case ShopCostType::Diamonds: {
        const bool isGold = shopData->CostType() == ShopCostType::Gold;
        if (Exchange(isGold ? PropEnumType::Gold : PropEnumType::Diamond, cost, shopData, formId, callBack))
            QelDiscountService::Instance().AppBuyCheckDiscountData(shopData);
        return;
    }
    case ShopCostType::Video:
        return ShowVideo(shopData, formId, callBack, privilege);
    case ShopCostType::GoldOrVideo:
        if (type == ButtonType::ButtonType_ADS)
            ShowVideo(shopData, formId, callBack, privilege);
        else if (type == ButtonType::ButtonType_Normal)
            Exchange(PropEnumType::Gold, shopData->GetGoodsPriceByNum(), shopData, formId, callBack);
    }
}

bool QelShopService::Exchange(PropEnumType currency, float cost, QelShopData* shopData, UIFormId formId,
                              const CallBack& callBack)
{
    const Qel::QelSettingHelper::Step purchase(*GameEntry::Setting);
    if (!CheckCost(Engine::RoundToInt(double(cost)), currency))
        return false;
    QelPlayerService::Instance().AddProp(currency, -Engine::TruncateToInt(double(cost)), Engine::NameOf(formId));
    if (Deliver(shopData, formId, callBack))
        return true;
    QelPlayerService::Instance().AddProp(currency, Engine::TruncateToInt(double(cost)), Engine::NameOf(formId));
    return false;
}

bool QelShopService::CheckCost(int demand, PropEnumType type, Engine::Delegate<void(bool)> back,
                               const std::string& message)
{
    if (QelPlayerService::Instance().CheckIsCost(demand, type))
        return true;
    if (type != PropEnumType::Gold && type != PropEnumType::Diamond)
        return false;
    if (IsShopOpen()) {
        const char* usual = type == PropEnumType::Gold ? "PopView.NotEnoughGold.Tips" : "PopView.NotEnoughDiamond.Tips";
        UIExtension::OpenUIForm(UIFormId::MsgTip,
                                message.empty() ? GameEntry::Localization->GetString(usual) : message);
    } else {
        mShopInsufficientPropData = {demand, type, std::move(back)};
        UIExtension::OpenUIForm(UIFormId::ShopInsufficientPropForm, &mShopInsufficientPropData);
    }
    return false;
}

bool QelShopService::IsShopOpen()
{
    const auto isActive = [](const UGuiForm* form) { return form && form->GetNode()->IsActiveInTree(); };
    const auto* shop = UIExtension::GetUIForm<QelShopForm>(UIFormId::ShopForm);
    return (isActive(shop) && shop->mShopMenubar == ShopMenubar::Shop) ||
           isActive(UIExtension::GetUIForm(UIFormId::ShopDialogForm));
}

// --- For money

void QelShopService::BuyForMoney(QelShopData* shopData, UIFormId formId, const CallBack& callBack)
{
    if (GameEntry::Platform->IsPaying())
        return UIExtension::ShowTip("PopView.StorePending.Tips");
    const int payId = shopData->DiscountAppShopData().InfoId();
    GameEntry::Setting->SetInt(SoldAsKey(payId), shopData->InfoId());
    GameEntry::Setting->Save();

    StoreAsked.Push(this, shopData);
    Count(PayStep::Initiate, "initiate");
    GameEntry::Platform->ToPay(payId, {this, [this, shopData, formId, callBack](const QelPayData& answer) {
                                           return OnPaid(shopData, formId, answer, callBack);
                                       }});
    // Buttons are grey while the store owes an answer. If none comes, they have to hear of that too.
    constexpr float longest = float(Qel::QelPurchases::LongestWait) / 1000 + 0.1f;
    if (GameEntry::Platform->IsPaying())
        Engine::Timer::AfterReal(longest, {this, [this, shopData] { ItemChanged.Push(this, shopData); }});
}

bool QelShopService::OnPaid(QelShopData* shopData, UIFormId formId, const QelPayData& answer, const CallBack& callBack)
{
    Count(PayStep::Callback, "callback", answer.mOrderId);
    if (!answer.IsPaid()) {
        Count(PayStep::Failure, "failure", answer.mOrderId);
        NothingBought.Push(this, shopData);
        return false;
    }
    Count(PayStep::Success, "success", answer.mOrderId);
    if (!Deliver(shopData, formId, callBack))
        return false;
    // He has it by now, so whatever fails from here on mustn't bring it a second time.
    Engine::Guarded("purchase", [&] {
        AddPayDB(answer);
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Pay, 1);
        QelDiscountService::Instance().AppBuyCheckDiscountData(shopData);
    });
    return true;
}

void QelShopService::DeliverLatePurchases()
{
    GameEntry::Platform->SetShop({this, &QelShopService::OnLatePurchase});
}

bool QelShopService::OnLatePurchase(const QelPayData& answer)
{
    QelShopData* shopData = GetShopData(GameEntry::Setting->GetInt(SoldAsKey(answer.mPayId), answer.mPayId));
    if (!shopData) {
        QelDebug::Error(Engine::Format("Somebody paid for {0}, which isn't for sale", answer.mPayId));
        return false;
    }
    return OnPaid(shopData, UIFormId::ShopForm, answer, {});
}

// --- For a video

void QelShopService::ShowVideo(QelShopData* shopData, UIFormId source, CallBack callBack, VipPrivilegeType privilege)
{
    if (privilege != VipPrivilegeType::VipPrivilegeType_NULL && QelVipService::Instance().HasPrivilege(privilege))
        return VideoSuccess(shopData, source, callBack);
    const auto onVideo = [this, shopData, source, callBack](const Qel::QelAdData& result) {
        QelDebug::LogD(Engine::Format("====ShowVideo:{0}", int(result.mStatus)));
        if (result.mStatus == CallBackStatus::CALL_SUCCESS)
            VideoSuccess(shopData, source, callBack);
    };
    QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, shopData->Info().SceneId, {},
                                            {this, onVideo});
}

}
