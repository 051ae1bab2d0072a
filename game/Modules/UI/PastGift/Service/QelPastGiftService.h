#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Sells series of photographs whose own offer is over.
class QelPastGiftService : public Qel::QelInstance<QelPastGiftService>, public QelReissueInterface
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

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
