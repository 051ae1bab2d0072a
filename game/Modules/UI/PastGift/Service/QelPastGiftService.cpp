#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"

namespace Lumara {

namespace {

const RegisteredFeature sFeature({.form = UIFormId::PastGiftForm, .isDue = [] {
                                      const QelPastGiftService& packs = QelPastGiftService::Instance();
                                      return !packs.IsBuyAll() &&
                                             (packs.IsAppStartCountAndOpen() || packs.CurrentSeriesGiftIsBuy());
                                  }});

const RegisteredFigures sFigures({
    {"PastBuyId", [](int id) { return int(QelPastGiftService::Instance().IsBuyBySeriesID(id)); }},
});

}

bool QelPastGiftService::IsBuyBySeriesID(int) const
{
    return false;
}

bool QelPastGiftService::IsPastGift(int) const
{
    return false;
}

bool QelPastGiftService::IsBuyAll() const
{
    return false;
}

bool QelPastGiftService::IsAppStartCountAndOpen() const
{
    return false;
}

bool QelPastGiftService::CurrentSeriesGiftIsBuy() const
{
    return false;
}

}
