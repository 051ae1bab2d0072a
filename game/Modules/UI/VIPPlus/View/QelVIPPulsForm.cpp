/*
 * Shows the timed offer in one of two looks, for members for life and for everybody else. Opening
 * renews the window if it is due, then fills in the offer and the series of photographs. News of a
 * changed membership runs ShowView again, and the end of a window leads to OnTimeOver; both pass
 * the service's current item and end time to Offer.
 */
#include "game/Modules/UI/VIPPlus/View/QelVIPPulsForm.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/View/SeriesPhotos.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelVIPPulsForm> sRegistered("QelVIPPulsForm");

void QelVIPPulsForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("Content/mClose");
    mPhotos = Child<SeriesPhotos>("Content/mPhotoBg");
    mVipIcon = Child("Content/VipIcon");
    mRewardBox = Child("Content/RewardBox");
    mText_Title0 = Child<Qel::QelUILocalization>("Content/mText_Title0");
    mText_Title1 = Child<Qel::QelUILocalization>("Content/mText_Title1");
    mText_Dec = Child<Qel::QelUILocalization>("Content/mText_Dec");
    Listen(MembershipChanged, &QelVIPPulsForm::ShowView); // what is offered depends on it
}

void QelVIPPulsForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    // Has to come before ShowView, which reads EndTimes and would otherwise pass on a window that
    // is already over.
    QelVIPPulsService::Instance().CheckUnlock();
    ShowView();
    ShowSeries();
}

void QelVIPPulsForm::OnTimeOver()
{
    QelVIPPulsService& offer = QelVIPPulsService::Instance();
    // Opens the next window first, so that the end time read below is the new one.
    offer.CheckUnlock();
    Offer(offer.Item(), offer.EndTimes());
}

void QelVIPPulsForm::ShowView()
{
    const bool isForLife = QelVipService::Instance().VipType() == VipType_Lefttime;
    const QelVIPPulsService& offer = QelVIPPulsService::Instance();
    mVipIcon->SetActive(!isForLife);
    mRewardBox->SetActive(isForLife);
    mText_Title0->SetKey(isForLife ? "VIPPlus_TitleProp" : "VIPPlus_Title");
    mText_Dec->SetKey(isForLife ? "VIPPlus_DesProp" : "VIPPlus_Des");
    QelAnalyticsService::Instance().SendPopStageEvent(isForLife ? "rescue_nolva" : "vipPuls");
    Offer(offer.Item(), offer.EndTimes());
}

void QelVIPPulsForm::ShowSeries()
{
    const QelPhotoSeriesInfo* series = QelVIPPulsService::Instance().Series();
    // With an unknown series the title and the photographs are left as they are.
    if (!series)
        return;
    mText_Title1->SetKey(series->Name);
    mPhotos->Show(series->Id(), this);
}

}
