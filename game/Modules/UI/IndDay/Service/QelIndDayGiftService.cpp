#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::IndDayGiftForm, .isDue = [] {
                                      QelIndDayGiftService& carousel = QelIndDayGiftService::Instance();
                                      return !carousel.IsAllBuy() && !carousel.EndTimesStr().empty();
                                  }});

const RegisteredFigures sFigures({
    {"IndDayBuyId",
     [](int id) {
         const QelIndDayGiftData* offer = QelIndDayGiftService::Instance().IndDayGiftData();
         return int(offer && offer->IsBuySeriesId.Contains(id));
     }},
});

}

const QelIndDayGiftData* QelIndDayGiftService::IndDayGiftData() const
{
    return nullptr;
}

bool QelIndDayGiftService::IsAllBuy() const
{
    return false;
}

std::string QelIndDayGiftService::EndTimesStr()
{
    return {};
}

}
