#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Component/QelAnalyticsService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::DailyDareForm,
                                  .onPop = [] { QelAnalyticsService::Instance().SendChallengeEnter("popup"); },
                                  .start = [] { QelDailyDareService::Instance().Init(); }});

}

void QelDailyDareService::Init() {}

DailyDareBattleData* QelDailyDareService::GetDailyDareBattleData(QelPhotoData*)
{
    return nullptr;
}

std::vector<QelRewardData> QelDailyDareService::GetDailyRewardData(int) const
{
    return {};
}

}
