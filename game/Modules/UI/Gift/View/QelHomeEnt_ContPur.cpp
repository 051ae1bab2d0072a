#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"

namespace Lumara {

// Leads to the photograph of three days while a pack is left.
class QelHomeEnt_ContPur : public EntryTo<QelContPurService, DayBought>
{
public:
    void OnAddNotification() override
    {
        Asked().GetFBData();
        QelCommonEntBase::OnAddNotification();
    }
    bool IsUnlock() override { return Asked().IsActivityOpen() && !Asked().isBuyAll(); }
    std::int64_t EndTime() override { return Asked().EndTime(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_ContPur> sRegistered("QelHomeEnt_ContPur");

}
