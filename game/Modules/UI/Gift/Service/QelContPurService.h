#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Gift/Data/QelContPurStorageData.h"

namespace Lumara {

// Several packs in a row; whoever buys them all gets a photograph too.
class QelContPurService : public Qel::QelInstance<QelContPurService>
{
public:
    // Takes over a remote value once there is one.
    void GetFBData() {}
    const QelContPurStorageData& ContPurStorageData() const;
    // Also begins the next round when it is time.
    bool IsActivityOpen();
    bool isBuyAll() const;
};

}
