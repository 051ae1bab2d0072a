#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Node.h"
#include "engine/time/Timer.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/EventId.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelShopGiftRewardInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/View/QelShopForm.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Localization.h"
#include "kit/Tables.h"

#include <numeric>

using Qel::CallBackStatus;
using Qel::QelDebug;
using Qel::QelPayData;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr std::int64_t MillisPerHour = 3'600'000;

// How far a purchase has come, as statistics number it.
enum class PayStep
{
    Initiate = 0,
    Callback = 1,
    Success = 2,
    Reward = 3,
    Failure = 9
};

void Count(PayStep step, const std::string& name, const std::string& order = {})
{
    QelAnalyticsService::Instance().SendSDKSuccessful("Pay", int(step), name, order);
}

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

QelShopService::QelShopService() = default;
QelShopService::~QelShopService() = default;

// --- The start

void QelShopService::OnInitData()
{
    for (const QelShopInfo& row : GameEntry::DataTable->All<QelShopInfo>()) {
        mQelShopDataList.push_back(std::make_unique<QelShopData>(row));
        mQelShopDataHashMap.emplace(row.Id(), mQelShopDataList.back().get());
    }
    mPayDataList = GameEntry::Setting->GetObject<QelPayDataList>(mPayStorageKey);
    if (mPayDataList.CurrTime > 0)
        BeginPayDay();
    for (const QelRankingExtraScoreInfo& row : GameEntry::DataTable->All<QelRankingExtraScoreInfo>())
        DicRankingExtraScoreInfo.emplace(row.PayId, &row);
    SavePayDB();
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
    const std::int64_t lastLook = Engine::ParseLong(GameEntry::Setting->GetString("ShopRedPointTime")).value_or(0);
    const bool isToday = QelTimeUtils::IsToday(QelTimeUtils::MillisToDateTime(lastLook));
    QelRedPointService::Instance().SetRedPointCount(RedPointType::ShopPageRedPoint, !isToday);
}

void QelShopService::PageSeen()
{
    GameEntry::Setting->SetString("ShopRedPointTime", std::to_string(QelTimeUtils::CurrentTimeMillis()));
    CheckRedPoint();
}

OfferWindow QelShopService::OnShelf(const QelShopData& item)
{
    const std::vector<Seller*> sellers = QelReissueRegister::SellersOf(item.InfoId());
    if (!sellers.empty())
        return sellers.front()->OnShelf(item);
    const bool isForSome = ShopCellType(item.Info().CellType) == ShopCellType::Beginner ||
                           item.InfoId() == QelCommonService::Instance().GetIntCommonValue("NoAds_Id");
    return isForSome ? OfferWindow() : OfferWindow::Always();
}

// --- What there is

QelShopData* QelShopService::GetShopData(int id) const
{
    const auto place = mQelShopDataHashMap.find(id);
    return place == mQelShopDataHashMap.end() ? nullptr : place->second;
}

const std::vector<QelShopGiftRewardInfo>& QelShopService::ShopGiftRewardInfo()
{
    return GameEntry::DataTable->All<QelShopGiftRewardInfo>();
}

const QelRankingExtraScoreInfo* QelShopService::GetScoreInfo(int id) const
{
    const auto place = DicRankingExtraScoreInfo.find(id);
    return place == DicRankingExtraScoreInfo.end() ? nullptr : place->second;
}

void QelShopService::AddPayData(int payId, const QelPayData& details)
{
    mQelPayDataHashMap.emplace(payId, details);
}

const QelPayData* QelShopService::GetPayData(int payId) const
{
    const auto place = mQelPayDataHashMap.find(payId);
    return place == mQelPayDataHashMap.end() ? nullptr : &place->second;
}

bool QelShopService::IsReissue(int shopId) const
{
    return std::ranges::count(ReissuePayDataId, shopId) > 0;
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
    const char* tip = currency == PropEnumType::Gold ? "PopView.NotEnoughGold.Tips" : "PopView.NotEnoughDiamond.Tips";
    if (!CheckCost(Engine::RoundToInt(double(cost)), currency, {}, GameEntry::Localization->GetString(tip)))
        return false;
    QelPlayerService::Instance().AddProp(currency, -Engine::TruncateToInt(double(cost)), Engine::NameOf(formId));
    if (Deliver(shopData, formId, callBack))
        return true;
    QelPlayerService::Instance().AddProp(currency, Engine::TruncateToInt(double(cost)), Engine::NameOf(formId));
    return false;
}

bool QelShopService::CheckCost(int demand, PropEnumType type, Engine::Delegate<void(bool)> back, const std::string& msg)
{
    if (QelPlayerService::Instance().CheckIsCost(demand, type))
        return true;
    if (type != PropEnumType::Gold && type != PropEnumType::Diamond)
        return false;
    if (IsShopOpen()) {
        UIExtension::OpenUIForm(UIFormId::MsgTip, msg);
    } else {
        mShopInsufficientPropData = {demand, type, std::move(back)};
        UIExtension::OpenUIForm(UIFormId::ShopInsufficientPropForm, &mShopInsufficientPropData);
    }
    return false;
}

bool QelShopService::IsShopOpen() const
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

void QelShopService::VideoSuccess(QelShopData* shopData, UIFormId source, const CallBack& callBack)
{
    const Qel::QelSettingHelper::Step purchase(*GameEntry::Setting);
    if (!HandOver(shopData))
        return;
    Engine::Guarded("video purchase", [&] { callBack(shopData); }); // here it comes before the news
    ShowRewardForm(shopData, source, true);
}

// --- Deliveries

bool QelShopService::Deliver(QelShopData* shopData, UIFormId formId, const CallBack& callBack)
{
    const Qel::QelSettingHelper::Step purchase(*GameEntry::Setting);
    if (!HandOver(shopData))
        return false;
    ShowRewardForm(shopData, formId, true);
    Engine::Guarded("purchase", [&] { callBack(shopData); });
    return true;
}

bool QelShopService::HandOver(QelShopData* shopData)
{
    for (Seller* seller : QelReissueRegister::SellersOf(shopData->InfoId())) {
        try {
            seller->OnSold(*shopData);
        } catch (const std::exception& error) {
            Engine::LogException("seller", error);
            return false;
        }
    }
    shopData->AddBuyCount();
    shopData->AddReceiveCount();
    return true;
}

void QelShopService::ShowRewardForm(QelShopData* shopData, UIFormId formId, bool isPush)
{
    const QelRewardDataList rewards = Grant(shopData, formId);
    if (!rewards.empty())
        Count(PayStep::Reward, "Reward");
    Rewards::Show(rewards, formId, {this, [shopData] {
                                        for (Seller* seller : QelReissueRegister::SellersOf(shopData->InfoId()))
                                            Engine::Guarded("seller", [&] { seller->OnSeen(*shopData); });
                                    }});
    if (!isPush)
        return;
    ItemSold.PushNow(this, shopData);
    ItemChanged.PushNow(this, shopData);
}

// Answers what is to be shown. Tickets alone fly off the button that was pressed.
QelRewardDataList QelShopService::Grant(QelShopData* shopData, UIFormId formId) const
{
    const QelRewardDataList tickets = shopData->ExtraScoreReward();
    const bool hasRewards = shopData->RewardData() && !shopData->RewardData()->mRewardList.empty();
    QelRewardDataList rewards;
    if (hasRewards)
        rewards = shopData->RewardData()->mRewardList;
    const QelElementDevelopData* family = hasRewards ? shopData->CreatOtherRewardData() : nullptr;
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::DevelopingProps);
    if (family && prop)
        rewards.emplace_back(prop->Id(), 1, family->Info->Id());
    rewards = QelCommonService::MergeRewardRun(rewards, tickets);
    for (const QelRewardData& reward : rewards)
        Engine::Guarded("reward", [&] { reward.Add(formId); });
    return hasRewards ? rewards : QelRewardDataList();
}

// --- What was paid

void QelShopService::AddPayDB(const QelPayData& data)
{
    if (data.mPayId <= 0)
        return;
    const QelPayDBData purchase{data.mPayId,
                                data.mPayType,
                                data.mType,
                                data.mProductId,
                                data.mPurchaseTime,
                                data.mPriceAmountMicros,
                                data.mPriceCurrencyCode,
                                data.mOrderId};
    BeginPayDay();
    mPayDataList.PayDataList.push_back(purchase);
    mPayDataList.DayPayDataList.push_back(purchase);
    mPayDataList.LastBuyTime = QelTimeUtils::CurrentTimeMillis();
    SavePayDB();

    Qel::QelAnalyticsBase& analytics = *GameEntry::Analytics;
    analytics.UserSetData("user_pay", GetPaySuccessCount(), false);
    analytics.UserSetData("total_purchase_amount", Engine::Format("{0}", GetPaySuccessAmount()), false);
    analytics.UserSetData("24h_purchase_amount", Engine::Format("{0}", GetDayPaySuccessAmount()), true);
}

// A day lasts 24 hours from the first look after the one before.
void QelShopService::BeginPayDay()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    if (QelTimeUtils::GetDayDifference(mPayDataList.CurrTime, now) <= 0)
        return;
    mPayDataList.DayPayDataList.clear();
    mPayDataList.CurrTime = now;
}

void QelShopService::SavePayDB() const
{
    GameEntry::Setting->SetObject(mPayStorageKey, mPayDataList);
}

float QelShopService::AmountOf(const std::vector<QelPayDBData>& purchases) const
{
    return std::accumulate(purchases.begin(), purchases.end(), 0.0f, [this](float sum, const QelPayDBData& purchase) {
        const QelShopData* item = GetShopData(purchase.mPayId);
        return sum + (item ? item->Info().Cost : 0);
    });
}

int QelShopService::GetLastBuy() const
{
    if (mPayDataList.LastBuyTime <= 0)
        return 0;
    return int((QelTimeUtils::CurrentTimeMillis() - mPayDataList.LastBuyTime) / MillisPerHour);
}

}
