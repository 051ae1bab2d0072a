#include "game/Modules/UI/Shop/Service/QelWheelService.h"

namespace Lumara {

int QelWheelService::GetTotalCount() const
{
    return 0;
}

}
