/*
 * Answers these switch queries with a fixed false, whatever QelGMData holds, and lets SetCP ignore
 * its argument.
 */
#include "game/Modules/UI/GM/Service/QelGMService.h"

namespace Lumara {

bool QelGMService::IsB() const
{
    return false;
}

bool QelGMService::IsWest() const
{
    return false;
}

bool QelGMService::IsFastGame() const
{
    return false;
}

bool QelGMService::IsFastPay() const
{
    return false;
}

bool QelGMService::IsFastAds() const
{
    return false;
}

bool QelGMService::IsShowPhotoInfo() const
{
    return false;
}

void QelGMService::SetCP(bool) {}

}
