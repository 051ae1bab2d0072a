/*
 * Shows one daily gift with its name, rewards and buy button, or hides itself when there is
 * nothing to sell. SetData fills it, and DailyGiftChanged starts the clip once the gift is
 * claimed.
 */
#include "game/Modules/UI/Gift/View/QelDailyGiftCell.h"

#include "engine/motion/ClipPlayer.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelDailyGiftCell> sRegistered("QelDailyGiftCell");

void QelDailyGiftCell::OnCreated()
{
    mRewards = RewardRow(GetNode());
    mQelShopBtn = Child<QelShopBtn>("ShopBuyBtn");
    mAnimation = GetNode()->Get<Engine::ClipPlayer>();
    Listen(DailyGiftChanged, &QelDailyGiftCell::OnChanged);
}

void QelDailyGiftCell::SetData(QelDailyGiftData* data)
{
    // A pointer into the service's list and no copy: that is how OnChanged sees the purchase. The
    // list must not be rebuilt while a cell holds it.
    mQelDailyGiftData = data;
    const bool isOffered = data && !data->IsClaim() && data->ShopData();
    GetNode()->SetActive(isOffered);
    if (!isOffered)
        return;
    Child<Qel::QelUILocalization>("Name")->SetKey(data->ShopData()->Info().TitleName);
    mQelShopBtn->SetShopData(data->ShopData(), UIFormId::DailyGiftForm, ButtonType::ButtonType_Normal);
    mRewards.Show(data->Reward(), GetNode()->Name());
}

void QelDailyGiftCell::OnChanged()
{
    // The news doesn't say which gift changed, so each cell looks at its own. A clip that is
    // playing isn't started over.
    if (mQelDailyGiftData && mQelDailyGiftData->IsClaim() && !mAnimation->IsPlaying())
        mAnimation->Play("Taken");
}

}
