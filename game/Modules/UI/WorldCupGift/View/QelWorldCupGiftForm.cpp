/*
 * Presents the series that QelWorldCupGiftService sells, with its name, text and photographs.
 * Opening the form and running out of time take the same path: CheckUnlock settles the end time,
 * then ShowView reads it. In the other order the form would show the window that has just ended.
 */
#include "game/Modules/UI/WorldCupGift/View/QelWorldCupGiftForm.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/View/SeriesPhotos.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelWorldCupGiftForm> sRegistered("QelWorldCupGiftForm");

void QelWorldCupGiftForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("Content/mClose");
    mPhotos = Child<SeriesPhotos>("Content/Photos");
    mName = Child<Qel::QelUILocalization>("Content/Ribbon/Text");
    mText = Child<Qel::QelUILocalization>("Content/Text");
}

void QelWorldCupGiftForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    QelAnalyticsService::Instance().SendPopStageEvent("rescue_nolva");
    QelWorldCupGiftService::Instance().CheckUnlock();
    ShowView();
}

void QelWorldCupGiftForm::OnTimeOver()
{
    QelWorldCupGiftService::Instance().CheckUnlock();
    ShowView();
}

void QelWorldCupGiftForm::ShowView()
{
    const QelWorldCupGiftService& offer = QelWorldCupGiftService::Instance();
    const int id = offer.SeriesId();
    // Once the series isn't for sale, Offer gets null in place of the item, while the name, text
    // and photographs are still shown.
    Offer(offer.IsForSale() ? offer.Item() : nullptr, offer.WorldCupGiftData().EndTimes);
    // An id without series info leaves the name and text as they were.
    if (const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(id)) {
        mName->SetKey(series->Name);
        mText->SetKey(series->DescribeText);
    }
    mPhotos->Show(id, this);
}

}
