#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::SevenDaysTaskForm,
                                  .isDue = [] { return QelCheckInService::Instance().IsNewWeek(); },
                                  .start = [] { QelSevenDaysTaskService::Instance().OnInit(); }});

}

}
