#include "game/Modules/UI/PiggyG/View/QelPiggyBuyBtn.h"

#include "engine/time/Clock.h"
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
    if (mDisableClick || Engine::Clock::Time() < mLockedUntil)
        return;
    mLockedUntil = Engine::Clock::Time() + Pause;
    QelShopBtn::OnClick_Buy();
}

}
