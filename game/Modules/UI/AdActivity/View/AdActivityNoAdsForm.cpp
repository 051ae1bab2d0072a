/*
 * Shows the rest of the ladder as a single shop item, with the ladder's own end as the end of the
 * offer. The rewards are read from the ladder on opening, so steps already taken are not among
 * them.
 */
#include "game/Modules/UI/AdActivity/View/AdActivityNoAdsForm.h"

#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<AdActivityNoAdsForm> sRegistered("AdActivityNoAdsForm");

void AdActivityNoAdsForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
}

void AdActivityNoAdsForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    const QelAdActivityService& ladder = QelAdActivityService::Instance();
    Offer(QelShopService::Instance().GetShopData(userData.ToInt()), ladder.AdActivityStorageData().ActivityEndTimer);
    // Without a shop item for the id there is nothing to price, so the button and the rewards are
    // left alone.
    if (!Item())
        return;
    mPrice->SetShopData(Item(), UIFormId::AdActivityForm, ButtonType::ButtonType_Normal); // a sale of the ladder
    mRewards.Show(ladder.RewardsLeft(), GetNode()->Name());
}

}
