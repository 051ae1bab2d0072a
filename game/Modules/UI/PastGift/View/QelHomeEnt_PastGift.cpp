#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

namespace Lumara {

// Leads to the series of earlier seasons, until the player has them all.
class QelHomeEnt_PastGift : public EntryTo<QelPastGiftService, PastSeriesChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && !Asked().IsBuyAll(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_PastGift> sRegistered("QelHomeEnt_PastGift");

}
