#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::CheckInForm,
                                  .isDue =
                                      [] {
                                          QelCheckInService& checkIn = QelCheckInService::Instance();
                                          return checkIn.CheckInData().SignDay > checkIn.CheckInData().ReceiveDay &&
                                                 !checkIn.IsNewWeek();
                                      },
                                  .start = [] { QelCheckInService::Instance().Init(); }});

}

void QelCheckInService::Init() {}

const QelCheckInData& QelCheckInService::CheckInData() const
{
    static const QelCheckInData none;
    return none;
}

bool QelCheckInService::IsNewWeek() const
{
    return true;
}

}
