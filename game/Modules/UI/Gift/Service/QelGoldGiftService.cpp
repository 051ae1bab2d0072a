#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"

namespace Lumara {

void QelGoldGiftService::CheckPopUpForm(bool, bool) {}

}
