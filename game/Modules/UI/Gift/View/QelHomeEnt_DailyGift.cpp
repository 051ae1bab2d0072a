#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

namespace Lumara {

// The way to the gifts of the day, while there are any left.
class QelHomeEnt_DailyGift : public EntryTo<QelDailyGiftService, DailyGiftChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && !Asked().IsClaimAll(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_DailyGift> sRegistered("QelHomeEnt_DailyGift");

}
