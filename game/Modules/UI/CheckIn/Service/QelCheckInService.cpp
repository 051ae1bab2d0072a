#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

namespace Lumara {

void QelCheckInService::Init() {}

const QelCheckInData& QelCheckInService::CheckInData() const
{
    static const QelCheckInData none;
    return none;
}

bool QelCheckInService::IsNewWeek() const
{
    return true;
}

}
