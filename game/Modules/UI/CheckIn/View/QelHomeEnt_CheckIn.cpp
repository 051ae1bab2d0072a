#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/View/EntryTo.h"

namespace Lumara {

// The way to the check-in, for players who have taken its first reward and not yet its last. For all others the weekly
// tasks stand in its place.
class QelHomeEnt_CheckIn : public EntryTo<QelCheckInService, CheckInChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && !Asked().IsNewWeek(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_CheckIn> sRegistered("QelHomeEnt_CheckIn");

}
