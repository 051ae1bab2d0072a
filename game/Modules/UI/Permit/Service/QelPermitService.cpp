#include "game/Modules/UI/Permit/Service/QelPermitService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::PermitForm,
                                  .start = [] { QelPermitService::Instance().OnInit(); }});

}

void QelPermitService::Init() {}

}
