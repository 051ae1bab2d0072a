#include "game/Modules/UI/Common/Service/QelReissueRegister.h"

#include "engine/base/Log.h"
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

template <class... T>
struct Services
{
    static std::vector<QelReissueRegister::Accessor> List() { return {&Get<T>...}; }
    static void Start()
    {
        (Engine::Guarded("service", [] { T::Instance(); }), ...);
    }
};

using Sellers = Services<QelAdActivityService, QelPiggyService, QelPushGiftService, QelPermitService, QelContPurService,
                         QelVipService, QelDailyDareService, QelVIPPulsService, QelIndDayGiftService,
                         QelWorldCupGiftService, QelInfiniteGiftService, QelDailyGiftService, QelBeginnerService>;

}

const std::vector<QelReissueRegister::Accessor>& QelReissueRegister::List()
{
    static const std::vector<Accessor> list = Sellers::List();
    return list;
}

void QelReissueRegister::StartAll()
{
    Sellers::Start();
}

}
