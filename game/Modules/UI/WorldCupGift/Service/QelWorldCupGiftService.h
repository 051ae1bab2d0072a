#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"

namespace Lumara {

inline constexpr Qel::News<> SingleSeriesChanged{WorldCup_EventId, "WorldCup_RefreshData"};

// Offers a single series of photographs.
class QelWorldCupGiftService : public Qel::QelInstance<QelWorldCupGiftService>
{
public:
    // Opens the next window when it is time.
    void CheckUnlock() {}
    bool IsBuy() const;
};

}
