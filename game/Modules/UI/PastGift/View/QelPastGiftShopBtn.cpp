/*
 * A tap starts the payment for the pack that the service has selected at that moment, the same one
 * the form shows.
 */
#include "game/Modules/UI/PastGift/View/QelPastGiftShopBtn.h"

#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPastGiftShopBtn> sRegistered("QelPastGiftShopBtn");

void QelPastGiftShopBtn::OnClick_Buy()
{
    constexpr float Pause = 1;
    QelPastGiftService& packs = QelPastGiftService::Instance();
    const QelPastGiftInfo* pack = packs.Selected();
    // The pack is checked first, so IsTouchEndSimple isn't asked when nothing is left to buy.
    if (!pack || !QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    packs.SendBuy(pack->Id());
}

}
