#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/PushGift/Data/QelPushGiftDataItem.h"

namespace Lumara {

// Offers that are sent to players one by one, by remote values.
class QelPushGiftService : public Qel::QelInstance<QelPushGiftService>
{
public:
    // Makes offers of the remote values.
    void PushGiftInfoHandle() {}
    void OnInit() {}
    // Those that can be bought now.
    std::vector<QelPushGiftDataItem> GetList() const;
    // There is one that the home page is still to show.
    bool IsHomeJumpOpen() const;
};

}
