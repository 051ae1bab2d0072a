#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Packs that are sold once a day.
class QelDailyGiftService : public Qel::QelInstance<QelDailyGiftService>
{
public:
    void Init() {}
    bool IsClaimAll() const;
};

}
