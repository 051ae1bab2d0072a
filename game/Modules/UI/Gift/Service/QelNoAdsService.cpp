#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

constexpr int ResumeAd = 301; // in AdInfo

const RegisteredFeature sFeature({.form = UIFormId::NoADSForm,
                                  .isDue = [] { return QelNoAdsService::Instance().IsShowPop(); },
                                  .start = [] { QelNoAdsService::Instance().Init(); },
                                  .onLevelUp = [] { QelNoAdsService::Instance().LevelUpCheckCondtion(); },
                                  .onGameResumed = [] { QelNoAdsService::Instance().PlayIns(ResumeAd); }});

}

void QelNoAdsService::Init() {}

void QelNoAdsService::PlayIns(int) {}

void QelNoAdsService::LevelUpCheckCondtion() {}

bool QelNoAdsService::IsShowPop() const
{
    return false;
}

}
