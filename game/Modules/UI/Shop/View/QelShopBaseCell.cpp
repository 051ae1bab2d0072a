/*
 * Fills a shelf cell from its item and hides it while the item isn't on offer. InitData stores the
 * item and the form and sets the marks that come from the table row; ShopCellIsShow does what can
 * change with time, and ends in the RefreshData of the derived class. The clock calls
 * ShopCellIsShow again when it runs out, so the cell renews or hides itself without its form.
 */
#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Shop/Data/QelDiscountData.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

namespace {

constexpr int New = 1, Hot = 2; // the column StateType

// Lets a layout leave out the mark.
void Show(Engine::Node* mark, bool isShown)
{
    if (mark)
        mark->SetActive(isShown);
}

}

void QelShopBaseCell::OnCreated()
{
    mShopBuyBtn = Child<QelShopBtn>("ShopBuyBtn");
    mImg_fiery = GetNode()->Find("mImg_fiery");
    mImg_New = GetNode()->Find("mImg_New");
    mDiscountBox = Child("mDiscountBox");
    mTxt_Discount = Child<Qel::QelUILocalization>("mDiscountBox/mTxt_Discount");
    mTxt_Time = Child<Countdown>("mTxt_Time");
    mText_Daily = Child<Qel::QelUILocalization>("mText_Daily");
}

void QelShopBaseCell::InitData(QelShopData* shopData, UGuiForm* form)
{
    // Both are stored before ShopCellIsShow, since RefreshData may ask for Owner, which needs the
    // form.
    mShopData = shopData;
    uGuiForm = form;
    if (!shopData)
        return GetNode()->SetActive(false);
    Show(mImg_fiery, shopData->Info().StateType == Hot);
    Show(mImg_New, shopData->Info().StateType == New);
    ShopCellIsShow();
}

const std::string& QelShopBaseCell::Owner() const
{
    return uGuiForm->GetNode()->Name();
}

bool QelShopBaseCell::ShopCellIsShow()
{
    const bool isShown = mShopData && QelShopService::OnShelf(*mShopData).IsOpen();
    GetNode()->SetActive(isShown);
    if (!isShown)
        return false;
    mShopBuyBtn->SetShopData(mShopData, UIFormId::ShopForm, ButtonType::ButtonType_Normal);
    ShowDaily();
    ShowDiscount();
    RefreshData();
    return true;
}

void QelShopBaseCell::ShowDaily()
{
    const int limit = mShopData->Info().LimitCount;
    // Shown only for a limit that is also reset: with a limit of 3 and 1 received, the text gets 1
    // and 3.
    mText_Daily->GetNode()->SetActive(limit > 0 && mShopData->Info().Reset);
    mText_Daily->SetKey("Shop_Daily", mShopData->ShopStorageData().ReceiveCount(), limit);
}

// --- What it saves

void QelShopBaseCell::ShowDiscount()
{
    const QelDiscountData* discount = mShopData->IsDiscount();
    const OfferWindow shelf = QelShopService::OnShelf(*mShopData);
    // A discount's end goes before that of the shelf. A shelf that is always open counts as 0,
    // which hides the clock.
    const std::int64_t end = discount ? discount->mEndTime : shelf.End == OfferWindow::Always().End ? 0 : shelf.End;
    mTxt_Time->GetNode()->SetActive(end > 0);
    // A cell can be given another item, and the clock of the former one must not run on.
    mTxt_Time->Stop();
    if (end > 0)
        mTxt_Time->Run(end, {this, [this] { ShopCellIsShow(); }}, TimeStyle::Hours);

    // A running discount is compared with this item's own price; otherwise the table's figure is
    // used, and 0 hides the box.
    const int percent =
        discount ? mShopData->DiscountAppShopData().SavingOver({mShopData}) : mShopData->Info().Discount;
    mDiscountBox->SetActive(percent > 0);
    mTxt_Discount->SetKey("Common_Off", percent);
}

}
