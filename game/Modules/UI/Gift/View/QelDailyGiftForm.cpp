/*
 * Shows up to three gifts of the day and a button that sells the remaining ones together. OnOpen
 * marks the red point as seen and gives each cell its entry from the service's list. ShowForAll
 * judges the common button on opening and after each change, and when nothing is left the form
 * closes itself.
 */
#include "game/Modules/UI/Gift/View/QelDailyGiftForm.h"

#include "framework/UI/QelUILocalization.h"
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
    // The entry for all may fall within the three when there are fewer gifts: in a list of three
    // it is at index 2, so that cell gets null and hides.
    for (std::size_t i = 0; i < mQelDailyGiftCell.size(); ++i)
        mQelDailyGiftCell[i]->SetData(i < packs.size() && !packs[i].IsForAll() ? &packs[i] : nullptr);
    ShowForAll();
}

// Only while that saves something: whoever has bought some already takes the others one by one.
void QelDailyGiftForm::ShowForAll()
{
    QelDailyGiftService& gifts = QelDailyGiftService::Instance();
    const int saving = gifts.SavingTogether();
    mQelShopBtn->GetNode()->SetActive(saving > 0);
    if (saving <= 0)
        return;
    // Relies on the order of the list: whatever stands last is what this button sells.
    mQelShopBtn->SetShopData(gifts.ListData().back().ShopData(), UIFormId::DailyGiftForm,
                             ButtonType::ButtonType_Normal);
    mText_Disc->SetKey("Common_Off", saving);
}

void QelDailyGiftForm::OnChanged()
{
    constexpr float LastLook = 1.5f;
    ShowForAll();
    // The cells hear the same news, and the delay of 1.5 seconds gives the last one time for its
    // clip.
    if (QelDailyGiftService::Instance().IsClaimAll())
        Delay(LastLook, [this] { CloseWithClip(); });
}

}
