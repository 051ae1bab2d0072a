/*
 * Shows the beginner pack that the service offers at the moment. OnInit looks up the texts once,
 * and each opening asks for the pack again, hands it to OfferForm with its end time and fills in
 * title, discount and figure.
 */
#include "game/Modules/UI/Gift/View/QelBeginnerGiftForm.h"

#include "engine/base/Format.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelBeginnerGiftForm> sRegistered("QelBeginnerGiftForm");

void QelBeginnerGiftForm::OnInit(const Engine::Value& userData)
{
    OfferForm::OnInit(userData);
    mName = Child<Qel::QelUILocalization>("Content/Ribbon/Text");
    mText_Disc = Child<Qel::QelUILocalization>("Content/Discount/Text");
    ClosesWith("Content/mBtn_Close");
}

void QelBeginnerGiftForm::OnOpen(const Engine::Value& userData)
{
    OfferForm::OnOpen(userData);
    const QelBeginnerService& packs = QelBeginnerService::Instance();
    packs.ShowRedPoint();
    QelShopData* pack = packs.Pack();
    // Without a pack the base still gets null and an end of 0, and the rest, which reads the pack,
    // is skipped.
    Offer(pack, pack ? packs.GetBeginnerData()->mShowEndTime : 0);
    if (!pack)
        return;
    mName->SetKey(pack->Info().TitleName);
    mText_Disc->SetKey("Common_Off", pack->Info().Discount);
    // A discount of 0 hides the badge together with the text just set.
    Child("Content/Discount")->SetActive(pack->Info().Discount > 0);
    // IsB picks one of the two figures, so exactly one is switched on.
    Child("Content/mSpineG")->SetActive(!QelPlayerService::Instance().IsB());
    Child("Content/mSpineG2")->SetActive(QelPlayerService::Instance().IsB());
    TellDevelopers(Engine::Format("ShopId:{0}  count::{1}", pack->InfoId(),
                                  QelBeginnerService::GetShowCountIndex(pack->InfoId())));
}

}
