#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"

namespace Lumara {

void QelElementDevelopService::SendGainGameIcon(int)
{
}

}
