#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

namespace {

template <class T>
QelReissueInterface* Get()
{
    return T::HasInstance() ? &T::Instance() : nullptr;
}

}

const std::vector<QelReissueRegister::Accessor>& QelReissueRegister::List()
{
    static const std::vector<Accessor> list = {
        &Get<QelAdActivityService>,   &Get<QelPiggyService>,        &Get<QelPushGiftService>,
        &Get<QelPermitService>,       &Get<QelContPurService>,      &Get<QelVipService>,
        &Get<QelDailyDareService>,    &Get<QelVIPPulsService>,      &Get<QelIndDayGiftService>,
        &Get<QelWorldCupGiftService>, &Get<QelInfiniteGiftService>, &Get<QelDailyGiftService>,
        &Get<QelBeginnerService>,
    };
    return list;
}

}
