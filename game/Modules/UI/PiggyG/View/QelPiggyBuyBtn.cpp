/*
 * A shop button with two gates before the purchase of its base class: a switch that swallows taps
 * silently, and a lock of one second after a tap that went through.
 */
#include "game/Modules/UI/PiggyG/View/QelPiggyBuyBtn.h"

#include "engine/time/Clock.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPiggyBuyBtn> sRegistered("QelPiggyBuyBtn");

void QelPiggyBuyBtn::SetDisableClick(bool isDisabled)
{
    mDisableClick = isDisabled;
    SetGray(mShopData && !mShopData->TodayIsBuy());
}

void QelPiggyBuyBtn::OnClick_Buy()
{
    constexpr double Pause = 1;
    if (mDisableClick)
        return;
    // A tap during the lock clicks but doesn't prolong it.
    if (Engine::Clock::Time() < mLockedUntil)
        return SoundExtension::PlayClick();
    mLockedUntil = Engine::Clock::Time() + Pause;
    QelShopBtn::OnClick_Buy();
}

}
