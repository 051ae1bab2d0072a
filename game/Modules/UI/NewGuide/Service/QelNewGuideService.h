#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Leads new players through their first levels.
class QelNewGuideService : public Qel::QelInstance<QelNewGuideService>
{
public:
    // The home page is still to be explained.
    bool GetIsShowMainGuide() const;
};

}
