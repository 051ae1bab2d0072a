#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

namespace Lumara {

bool QelNewGuideService::GetIsShowMainGuide() const
{
    return false;
}

}
