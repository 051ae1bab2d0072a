#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/IndDay/Data/QelIndDayGiftData.h"

namespace Lumara {

inline constexpr Qel::News<> CarouselChanged{IndDay_EventId, "WorldCup_RefreshData"};

// Offers series of photographs side by side.
class QelIndDayGiftService : public Qel::QelInstance<QelIndDayGiftService>
{
public:
    // None before the first offer.
    const QelIndDayGiftData* IndDayGiftData() const;
    bool IsAllBuy() const;
    // How long the offer still lasts; empty while there is none.
    std::string EndTimesStr();
};

}
