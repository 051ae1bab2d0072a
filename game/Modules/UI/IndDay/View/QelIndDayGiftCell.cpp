/*
 * Fills one page of the series carousel. SetData binds the texts, price and rewards of a series to
 * the children that OnCreated found, and remembers the series and its form. SetIsPlaying hands
 * both on to the photographs, so SetData has to come first. RefreshCellProperty scales the page
 * and fades its offer as the carousel moves.
 */
#include "game/Modules/UI/IndDay/View/QelIndDayGiftCell.h"

#include "engine/draw/Canvas.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Modules/UI/Photo/View/SeriesPhotos.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelIndDayGiftCell> sRegistered("QelIndDayGiftCell");

void QelIndDayGiftCell::OnCreated()
{
    mPhotos = Child<SeriesPhotos>("Photos");
    mOffer = Child<Engine::CanvasGroup>("Offer");
    mShopBuyBtn = Child<QelShopBtn>("Offer/ShopBuyBtn");
    mRewards = RewardRow(Child("Offer/RewardBox"));
    mText_Title = Child<Qel::QelUILocalization>("Offer/Ribbon/Text");
    mText_Dec = Child<Qel::QelUILocalization>("Offer/mText_Dec");
}

void QelIndDayGiftCell::SetData(UGuiForm* form, const QelPhotoGiftSeriesInfo& info)
{
    UGuiFormBase = form;
    mSeriesId = info.Id();
    mText_Title->SetKey(info.Title);
    mText_Dec->SetKey(info.Hint);
    QelShopData* item = QelShopService::Instance().GetShopData(info.ShopId);
    mShopBuyBtn->SetShopData(item, UIFormId::IndDayGiftForm, ButtonType::ButtonType_Normal);
    if (item)
        mRewards.Show(item->RewardData(), form->GetNode()->Name());
}

void QelIndDayGiftCell::SetIsPlaying(bool isPlaying)
{
    mPhotos->Show(mSeriesId, UGuiFormBase, isPlaying);
}

void QelIndDayGiftCell::RefreshCellProperty(int, bool small, float percent)
{
    constexpr float Aside = 0.8f;
    // How close the page is to the middle, from 0 to 1. A small page at 0.25 gets 0.75, which
    // makes its scale 0.95 and the alpha of its offer 0.75.
    const float near = small ? 1 - percent : percent;
    GetNode()->SetScale(Aside + (1 - Aside) * near);
    mOffer->SetAlpha(near);
}

}
