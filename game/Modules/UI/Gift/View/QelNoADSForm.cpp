/*
 * Offers the item of the no-ads service. The item is asked for at each OnOpen, not kept from
 * OnInit, so a later opening shows what the service has then.
 */
#include "game/Modules/UI/Gift/View/QelNoADSForm.h"

#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelNoADSForm> sRegistered("QelNoADSForm");

void QelNoADSForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
}

void QelNoADSForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    QelNoAdsService::Instance().ShowRedPoint();
    Offer(QelNoAdsService::Instance().Item());
}

}
