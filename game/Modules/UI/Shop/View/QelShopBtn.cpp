/*
 * Shows an item's price on a button, greys it when it can't be bought, and hands the purchase to
 * the shop service. Both setters store the item and end in ShowView, which also runs after each
 * item change, so price and grey follow the player's purse. Three reasons can make the button
 * grey: mIsGray for price or limit, mIsWaiting for the store, and IsHeldBack for derived classes.
 * They are joined in SetGray alone, so any new reason belongs there.
 */
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelShopBtn> sRegistered("QelShopBtn");

// Positions in the image list of mImage_Icon, whose order in the layout must agree with them.
constexpr int GoldIcon = 0, DiamondIcon = 1, VideoIcon = 2;
constexpr float Margin = 30;
constexpr float PriceSize = 52, DiscountPriceSize = 40;

}

void QelShopBtn::OnCreated()
{
    mBtn_Buy = OnClick("mBtn", [this] { OnClick_Buy(); });
    mImage_Icon = Child<Qel::QelImageList>("mBtn/VLayout/HLayout/mImage_Icon");
    // The former price, the tickets and the price text are looked up so that a layout may lack
    // them; each use checks for null.
    if (Engine::Node* old = GetNode()->Find("mBtn/VLayout/mText_originallyPrice"))
        mText_originallyPrice = old->Get<Engine::Text>();
    HLayout = Child("mBtn/VLayout/HLayout");
    if (Engine::Node* tickets = GetNode()->Find("RankScoreCell"))
        mTickets = tickets->Get<QelRankScoreCell>();
    Listen(ItemChanged, &QelShopBtn::OnItemChanged);
    Listen(StoreAsked, &QelShopBtn::ShowWaiting);
    Listen(NothingBought, &QelShopBtn::ShowWaiting);
    if (Engine::Node* price = HLayout->Find("mText_Price"))
        mText_Cost = price->Get<Qel::QelUILocalization>();
    // There is no item yet, so this skips the price and only sets up the rest.
    ShowView(VipPrivilegeType::VipPrivilegeType_NULL);
}

void QelShopBtn::OnEnabled()
{
    ShowWaiting();
}

void QelShopBtn::SetShopData(QelShopData* shopData, UIFormId formId, ButtonType buttonType)
{
    // Keeps the privilege given earlier, so a button set up for members stays one when its item
    // changes.
    SetShopDataVipPrivilege(shopData, formId, buttonType, mPrivilege);
}

void QelShopBtn::SetShopDataVipPrivilege(QelShopData* shopData, UIFormId formId, ButtonType buttonType,
                                         VipPrivilegeType privilege)
{
    mShopData = shopData;
    mFormid = formId;
    mButtonType = buttonType;
    if (mTickets)
        mTickets->SetShop(shopData);
    // TodayIsBuy is true while the item can still be bought today. Without an item the button
    // isn't grey.
    SetGray(shopData && !shopData->TodayIsBuy());
    ShowView(privilege);
}

void QelShopBtn::OnClick_Buy()
{
    SoundExtension::PlayClick();
    // Without an item a press makes its sound and does nothing more.
    if (mShopData)
        QelShopService::Instance().ToPay(mShopData, mFormid, mButtonType, {}, mPrivilege);
}

void QelShopBtn::OnItemChanged(const QelShopData* item)
{
    const bool isMine = !item || item == mShopData; // none: a new day has begun for all of them
    if (mShopData && isMine && mShopData->Info().LimitCount > 0)
        SetGray(!mShopData->TodayIsBuy());
    // Runs for other items' changes too, because a purchase elsewhere may have changed the gold or
    // diamonds this price is measured against.
    ShowView(mPrivilege);
}

// --- How it looks

void QelShopBtn::ShowView(VipPrivilegeType privilege)
{
    mPrivilege = privilege;
    if (mShopData)
        ShowPrice();
    ShowWaiting();
    // Must follow ShowPrice, which would switch the icon on again. Members who hold the privilege
    // see no icon.
    if (mPrivilege == VipPrivilegeType::VipPrivilegeType_Chests_ADFree)
        mImage_Icon->GetNode()->SetActive(!QelVipService::Instance().HasPrivilege(mPrivilege));
    // Comes last, since the width depends on the text and on whether the icon shows.
    FitPrice();
}

// In some currencies prices are long.
void QelShopBtn::FitPrice()
{
    const float width = HLayout->Size().x, room = mBtn_Buy->GetNode()->Size().x - 2 * Margin;
    // With a button 300 wide the room is 240, so a content width of 320 is scaled to 0.75, while
    // 200 stays at 1. A button of 60 or less leaves no room and isn't scaled.
    HLayout->SetScale(width > room && room > 0 ? room / width : 1);
}

void QelShopBtn::ShowPrice()
{
    const QelShopInfo& info = mShopData->Info();
    const QelPlayerService& player = QelPlayerService::Instance();
    mImage_Icon->GetNode()->SetActive(info.CostType > int(ShopCostType::Free));
    // Hidden first for every kind of cost, so that the former price of an earlier item doesn't
    // stay; RefreshDiscount brings it back for money alone.
    if (mText_originallyPrice)
        mText_originallyPrice->GetNode()->SetActive(false);
    switch (mShopData->CostType()) {
    case ShopCostType::Money:
        RefreshDiscount();
        ShowCost({}, mShopData->GetGoodsPriceByString());
        break;
    case ShopCostType::Free:
        ShowCost("Common_Free");
        break;
    case ShopCostType::Gold:
        ShowCost({}, mShopData->GetGoodsPriceByString());
        ShowIcon(GoldIcon);
        // Having exactly the price is enough: 100 gold for a cost of 100 leaves the button
        // coloured. Diamonds follow the same rule.
        SetGray(player.GetGold() < info.Cost);
        break;
    case ShopCostType::Video:
        ShowCost("Common_Free");
        ShowIcon(VideoIcon);
        break;
    case ShopCostType::GoldOrVideo:
        ShowGoldOrVideo();
        break;
    case ShopCostType::Diamonds:
        ShowCost({}, mShopData->GetGoodsPriceByString());
        ShowIcon(DiamondIcon);
        SetGray(info.Cost > float(player.GetProp(PropEnumType::Diamond)));
        break;
    }
    // A table icon above 0 overrules the one chosen above, and also gives one to money and free
    // items. 0 means no wish, so the gold icon can't be asked for this way.
    if (info.CostTypeIcon > 0)
        ShowIcon(info.CostTypeIcon);
}

void QelShopBtn::ShowGoldOrVideo()
{
    // One item can be paid in two ways, and the button's type decides which of them it shows. The
    // video way needs an ad that passes CheckAd, the gold way enough gold, and both need something
    // left for today.
    const bool isLeft = mShopData->TodayIsBuy();
    if (mButtonType == ButtonType::ButtonType_ADS) {
        ShowCost("Common_Free");
        ShowIcon(VideoIcon);
        SetGray(!isLeft || !QelAdService::Instance().CheckAd(Qel::AdsType::AT_RewardVideo, mShopData->Info().SceneId));
    } else if (mButtonType == ButtonType::ButtonType_Normal) {
        const float price = mShopData->GetGoodsPriceByNum();
        ShowCost({}, price);
        ShowIcon(GoldIcon);
        SetGray(!isLeft || QelPlayerService::Instance().GetGold() < price);
    }
}

void QelShopBtn::RefreshDiscount()
{
    const bool isDiscount = mShopData->IsDiscount();
    // Set in both cases, or a button that once showed a discount would keep the small size for its
    // next item.
    if (mText_Cost && mText_Cost->Text())
        mText_Cost->Text()->SetFontSize(isDiscount ? DiscountPriceSize : PriceSize);
    if (!mText_originallyPrice || !isDiscount)
        return;
    mText_originallyPrice->GetNode()->SetActive(true);
    mText_originallyPrice->SetText(mShopData->OriginalPrice());
}

void QelShopBtn::ShowCost(const std::string& key, const Engine::Value& price)
{
    if (mText_Cost)
        mText_Cost->SetKey(key, {price});
}

void QelShopBtn::ShowIcon(int index)
{
    // ShowPrice may have hidden the icon just before.
    mImage_Icon->GetNode()->SetActive(true);
    mImage_Icon->SetIndex(index);
}

void QelShopBtn::SetGray(bool isGray)
{
    // Only the caller's reason is stored, without the other two, so that ShowWaiting can restore
    // it when the store is done.
    mIsGray = isGray;
    Qel::UIUtils::SetGray(GetNode(), mIsGray || mIsWaiting || IsHeldBack());
}

// The store serves one purchase at a time.
void QelShopBtn::ShowWaiting()
{
    // Only items for money wait; those for gold, diamonds or videos stay usable during a payment.
    const bool isWaiting = mShopData && mShopData->CostType() == ShopCostType::Money && GameEntry::Platform->IsPaying();
    // The exchange stores the new state and answers the old one, so the button is painted anew
    // only on a change. An item that was affordable before the payment loses its grey afterwards.
    if (std::exchange(mIsWaiting, isWaiting) != isWaiting)
        SetGray(mIsGray);
}

}
