#include "game/Modules/UI/Shop/View/QelHomeEnt_Wheel.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_Wheel> sRegistered("QelHomeEnt_Wheel");

void QelHomeEnt_Wheel::OnClick_OpenForm()
{
    constexpr int ClickRow = 1; // of MainEventInfo; the shop's own row is that of its tab
    SoundExtension::PlayClick();
    QelMainService::Instance().ShowMain(UIFormId::ShopForm, ShopMenubar::Wheel);
    QelAnalyticsService::Instance().SendWheelEnter("main");
    QelCommonService::Instance().Click_Event(ClickRow);
}

}
