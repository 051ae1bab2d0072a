/*
 * Shows the entry to the gold offer while the service reports it as running, takes the end time
 * from the service's data and calls the service's UpdataTimes once that time is over.
 */
#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"

namespace Lumara {

// The way back to the gold offer while it lasts.
class QelHomeEnt_GoldGift : public EntryTo<QelGoldGiftService, GoldGiftChanged>
{
public:
    QelHomeEnt_GoldGift() { mTimeStyle = TimeStyle::Hours; }

    bool IsUnlock() override { return Asked().IsRunning(); }
    std::int64_t EndTime() override { return Asked().GoldGiftData().EndTime; }

protected:
    void OnTimeOver() override { Asked().UpdataTimes(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_GoldGift> sRegistered("QelHomeEnt_GoldGift");

}
