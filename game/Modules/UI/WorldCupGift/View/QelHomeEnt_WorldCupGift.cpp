#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

// Leads to the single series while it is offered. One offer follows the other.
class QelHomeEnt_WorldCupGift : public EntryTo<QelWorldCupGiftService, SingleSeriesChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && Asked().IsOffered(); }
    std::int64_t EndTime() override { return Asked().WorldCupGiftData().EndTimes; }

protected:
    void OnTimeOver() override { Asked().CheckUnlock(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_WorldCupGift> sRegistered("QelHomeEnt_WorldCupGift");

}
