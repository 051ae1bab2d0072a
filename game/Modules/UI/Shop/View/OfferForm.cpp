/*
 * Fills a form for one shop item from parts found anywhere in its layout. OnInit finds the parts
 * and starts listening for sales, so it must run before Offer, which sets the item, price, rewards
 * and clock. OnClose forgets the item, and a sale heard afterwards no longer matches.
 */
#include "game/Modules/UI/Shop/View/OfferForm.h"

#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Lumara {

namespace {

// Where the layout holds several of a type, the first one found is used.
template <class T>
T* First(const Engine::Node* root)
{
    const std::vector<T*> all = root->GetAllInChildren<T>(true);
    return all.empty() ? nullptr : all.front();
}

}

void OfferForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mPrice = First<QelShopBtn>(GetNode());
    mTime = First<Countdown>(GetNode());
    mRewards = RewardRow(GetNode());
    Listen(ItemSold, [this](const QelShopData* item) {
        if (item && item == mItem)
            OnBought();
    });
}

void OfferForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    mItem = nullptr;
    UGuiForm::OnClose(isShutdown, userData);
}

void OfferForm::Offer(QelShopData* item, std::int64_t endMillis, TimeStyle style)
{
    mItem = item;
    // The item is stored before this check, so a form closed for want of an item doesn't keep the
    // former one.
    if (!item)
        return Close(true);
    if (mPrice)
        mPrice->SetShopData(item, UIFormId(GetUiformid()), ButtonType::ButtonType_Normal);
    mRewards.ShowPack(item->Info().Reward, GetNode()->Name());
    if (!mTime)
        return;
    // The parent is switched, not the text alone, so nothing that must stay visible may share that
    // parent.
    mTime->GetNode()->Parent()->SetActive(endMillis > 0); // with the clock beside it
    if (endMillis > 0)
        mTime->Run(endMillis, {Opening(), [this] { OnTimeOver(); }}, style);
}

void OfferForm::TellDevelopers(const std::string& what)
{
    auto* text = Child<Engine::Text>("DebugText");
    text->GetNode()->SetActive(Qel::QelGameEntryBase::QelConfig->IsGM());
    text->SetText(what);
}

}
