#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

void QelPhotoService::RefreshAllData()
{
}

}
