#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::AdActivityForm,
                                  .isDue = [] { return QelAdActivityService::Instance().IsOpen(); }});

}

bool QelAdActivityService::IsOpen()
{
    return false;
}

}
