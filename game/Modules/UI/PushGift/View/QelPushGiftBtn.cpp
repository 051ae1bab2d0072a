/*
 * Keeps its own copy of the offer: the price comes from the shop row that the offer names, and a
 * tap sends that same copy to be paid, so SetOffer has to come before a purchase.
 */
#include "game/Modules/UI/PushGift/View/QelPushGiftBtn.h"

#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPushGiftBtn> sRegistered("QelPushGiftBtn");

void QelPushGiftBtn::SetOffer(const QelPushGiftDataItem& offer)
{
    mOffer = offer;
    SetShopData(QelShopService::Instance().GetShopData(offer.ActivityShopId), UIFormId::PushGiftForm,
                ButtonType::ButtonType_Normal);
}

void QelPushGiftBtn::OnClick_Buy()
{
    SoundExtension::PlayClick();
    QelPushGiftService::Instance().SendPay(mOffer);
}

}
