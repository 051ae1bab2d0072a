/*
 * Shows the gold offer that the service holds, with its discount and end time. It keeps no copy,
 * so each opening reads the record anew.
 */
#include "game/Modules/UI/Gift/View/QelGoldGiftForm.h"

#include "engine/base/Format.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGoldGiftForm> sRegistered("QelGoldGiftForm");

void QelGoldGiftForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    mDiscount = Child<Qel::QelUILocalization>("Content/Discount/Text");
    ClosesWith("Content/mBtn_Close");
}

void QelGoldGiftForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    const QelGoldGiftData& gift = QelGoldGiftService::Instance().GoldGiftData();
    Offer(QelShopService::Instance().GetShopData(gift.ShopId), gift.EndTime);
    // Without an item there is no discount to read, so the rest is skipped.
    if (!Item())
        return;
    mDiscount->SetKey("Common_Off", Item()->Info().Discount);
    TellDevelopers(Engine::Format("Infoid:{0} ShopId:{1}", gift.GoldInfoId, gift.ShopId));
}

void QelGoldGiftForm::OnTimeOver()
{
    // Notes the offer as used and clears the record before the form goes. UpdataTimes checks the
    // clock itself, so an offer that still runs is left alone.
    QelGoldGiftService::Instance().UpdataTimes();
    CloseWithClip();
}

}
