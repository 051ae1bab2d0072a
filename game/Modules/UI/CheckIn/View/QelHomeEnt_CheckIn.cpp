#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/View/EntryTo.h"

namespace Lumara {

// The way to the check-in, from its first reward to its last. Between two rounds the weekly tasks stand in its place.
class QelHomeEnt_CheckIn : public EntryTo<QelCheckInService, CheckInChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && !Asked().IsNewWeek(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_CheckIn> sRegistered("QelHomeEnt_CheckIn");

}
