#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"

namespace Lumara {

// Leads from the home page to the lucky wheel, which is a tab of the shop and always open.
class QelHomeEnt_Wheel : public QelCommonEntBase
{
public:
    bool IsUnlock() override { return true; }

protected:
    void OnClick_OpenForm() override
    {
        constexpr int ClickRow = 1; // of MainEventInfo; the shop's own row is that of its tab
        SoundExtension::PlayClick();
        QelMainService::Instance().ShowMain(UIFormId::ShopForm, ShopMenubar::Wheel);
        QelAnalyticsService::Instance().SendWheelEnter("main");
        QelCommonService::Instance().Click_Event(ClickRow);
    }
};

static const Engine::RegisteredComponent<QelHomeEnt_Wheel> sRegistered("QelHomeEnt_Wheel");

}
