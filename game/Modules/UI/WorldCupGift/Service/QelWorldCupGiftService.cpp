#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::WorldCupGiftForm,
                                  .isDue =
                                      [] {
                                          const int series =
                                              QelCommonService::Instance().GetIntCommonValue("WorldCupBySeriesId");
                                          return !QelWorldCupGiftService::Instance().IsBuy() &&
                                                 !QelPastGiftService::Instance().IsPastGift(series);
                                      },
                                  .onLevelOver = [] { QelWorldCupGiftService::Instance().CheckUnlock(); }});

const RegisteredFigures sFigures({
    {"WorldCupIsBuy", [] { return int(QelWorldCupGiftService::Instance().IsBuy()); }},
});

}

bool QelWorldCupGiftService::IsBuy() const
{
    return false;
}

}
