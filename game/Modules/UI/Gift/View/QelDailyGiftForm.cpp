#include "game/Modules/UI/Gift/View/QelDailyGiftForm.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/Gift/View/QelDailyGiftCell.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelDailyGiftForm> sRegistered("QelDailyGiftForm");

void QelDailyGiftForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    for (std::size_t i = 0; i < mQelDailyGiftCell.size(); ++i)
        mQelDailyGiftCell[i] = Child<QelDailyGiftCell>("Content/Gifts/Cell" + std::to_string(i));
    mQelShopBtn = Child<QelShopBtn>("Content/ShopBuyBtn");
    mText_Disc = Child<Qel::QelUILocalization>("Content/ShopBuyBtn/mBtn/Discount/Text");
    ClosesWith("Content/mBtn_Close");
    Listen(DailyGiftChanged, &QelDailyGiftForm::OnChanged);
}

void QelDailyGiftForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelDailyGiftService& gifts = QelDailyGiftService::Instance();
    gifts.ShowRedPoint();
    std::vector<QelDailyGiftData>& packs = gifts.ListData();
    for (std::size_t i = 0; i < mQelDailyGiftCell.size(); ++i)
        mQelDailyGiftCell[i]->SetData(i < packs.size() && !packs[i].IsForAll() ? &packs[i] : nullptr);
    ShowForAll();
}

void QelDailyGiftForm::ShowForAll()
{
    const QelDailyGiftService& gifts = QelDailyGiftService::Instance();
    const auto& packs = QelDailyGiftService::Instance().ListData();
    QelShopData* all = packs.empty() || !packs.back().IsForAll() ? nullptr : packs.back().ShopData();
    mQelShopBtn->GetNode()->SetActive(all && !gifts.IsClaimAll());
    if (!all)
        return;
    mQelShopBtn->SetShopData(all, UIFormId::DailyGiftForm, ButtonType::ButtonType_Normal);
    mText_Disc->SetKey("Common_Off", 100 - all->Info().Discount);
}

void QelDailyGiftForm::OnChanged()
{
    constexpr float LastLook = 1.5f;
    if (!QelDailyGiftService::Instance().IsClaimAll())
        return;
    mQelShopBtn->GetNode()->SetActive(false);
    Delay(LastLook, [this] { CloseWithClip(); });
}

}
