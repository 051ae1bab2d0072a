#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::DailyGiftForm,
                                  .isDue = [] { return !QelDailyGiftService::Instance().IsClaimAll(); },
                                  .start = [] { QelDailyGiftService::Instance().Init(); }});

}

bool QelDailyGiftService::IsClaimAll() const
{
    return true;
}

}
