#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

namespace Lumara {

// Leads to the series that are offered side by side, as long as one of them is left to buy.
class QelHomeEnt_IndDayGift : public EntryTo<QelIndDayGiftService, CarouselChanged>
{
public:
    bool IsUnlock() override
    {
        return QelCommonEntBase::IsUnlock() && !Asked().IsAllBuy() && !Asked().EndTimesStr().empty();
    }
    std::int64_t EndTime() override { return Asked().IndDayGiftData().EndTimes; }
};

static const Engine::RegisteredComponent<QelHomeEnt_IndDayGift> sRegistered("QelHomeEnt_IndDayGift");

}
