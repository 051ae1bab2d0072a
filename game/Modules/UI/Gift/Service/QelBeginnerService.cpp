#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::BeginnerGiftForm,
                                  .isDue = [] { return QelBeginnerService::Instance().IsShowPop(); }});

}

bool QelBeginnerService::IsShowPop() const
{
    return false;
}

}
