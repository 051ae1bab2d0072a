#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"

namespace Lumara {

void QelNoAdsService::Init() {}

void QelNoAdsService::PlayIns(int) {}

void QelNoAdsService::LevelUpCheckCondtion() {}

bool QelNoAdsService::IsShowPop() const
{
    return false;
}

}
