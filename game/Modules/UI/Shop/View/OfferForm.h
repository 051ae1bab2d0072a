#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/RewardRow.h"

namespace Lumara {

class QelShopBtn;
class QelShopData;

// A form that offers an item of the shop. The layout needs the shared parts and nothing else, wherever they stand: a
// ShopBtn shows the price, PropAndAmount the rewards one by one, a text with="Countdown" the time. It leaves when the
// item was bought or the time is over; what the purchase brings is the matter of whoever sells it (see Seller). A form
// calls Offer each time it opens: QelGoldGiftForm is a short one.
class OfferForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

protected:
    // None closes the form at once; without an end the time stays hidden.
    void Offer(QelShopData* item, std::int64_t endMillis = 0, TimeStyle style = TimeStyle::Hours);
    QelShopData* Item() const { return mItem; }
    void TellDevelopers(const std::string& what); // in DebugText, which others don't see

    virtual void OnBought() { CloseWithClip(); }
    virtual void OnTimeOver() { Close(true); }

    QelShopBtn* mPrice = nullptr;
    RewardRow mRewards;
    Countdown* mTime = nullptr; // none where the layout has none

private:
    QelShopData* mItem = nullptr;
};

}
