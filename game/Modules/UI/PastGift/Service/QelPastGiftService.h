#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"

namespace Lumara {

inline constexpr Qel::News<> PastSeriesChanged{PastGift_EventId, "WorldCup_RefreshData"};

// Sells series of photographs whose own offer is over.
class QelPastGiftService : public Qel::QelInstance<QelPastGiftService>
{
public:
    bool IsBuyBySeriesID(int seriesId) const;
    // Such a series is for sale here.
    bool IsPastGift(int seriesId) const;
    bool IsBuyAll() const;
    // The game was started often enough for this offer.
    bool IsAppStartCountAndOpen() const;
    // Nothing newer is left to buy.
    bool CurrentSeriesGiftIsBuy() const;
};

}
