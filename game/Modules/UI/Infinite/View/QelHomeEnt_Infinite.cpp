#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

namespace Lumara {

// The way to the chain of gifts, while it has steps left. The next one begins at midnight.
class QelHomeEnt_Infinite : public EntryTo<QelInfiniteGiftService, ChainMoved, UtcMidnightPassed>
{
public:
    QelHomeEnt_Infinite() { mTimeStyle = TimeStyle::Hours; }

    void ShowBtn() override
    {
        Asked().CheckGiftEndTime(); // the next chain begins when it is time
        QelCommonEntBase::ShowBtn();
    }
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && !Asked().InfiniteGiftDataList().empty(); }
    std::int64_t EndTime() override { return Asked().InfiniteGiftStorage().mGiftTimesEnd; }
};

static const Engine::RegisteredComponent<QelHomeEnt_Infinite> sRegistered("QelHomeEnt_Infinite");

}
