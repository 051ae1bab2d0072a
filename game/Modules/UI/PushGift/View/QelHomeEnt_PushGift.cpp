#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

namespace Lumara {

// The way to the pushed offers, with the time that is left for the next of them to end.
class QelHomeEnt_PushGift : public EntryTo<QelPushGiftService, PushGiftChanged>
{
public:
    bool IsUnlock() override { return QelCommonEntBase::IsUnlock() && EndTime() > 0; }
    std::int64_t EndTime() override
    {
        const auto offers = Asked().GetList();
        return offers.empty() ? 0 : offers.front().ActivityEndTime;
    }
};

static const Engine::RegisteredComponent<QelHomeEnt_PushGift> sRegistered("QelHomeEnt_PushGift");

}
