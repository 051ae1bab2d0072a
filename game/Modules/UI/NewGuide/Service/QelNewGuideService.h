#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/NewGuide/Data/NGStepsData.h"

namespace Lumara {

// Leads new players through their first levels.
class QelNewGuideService : public Qel::QelInstance<QelNewGuideService>
{
public:
    // Shows these steps over whatever is on the screen.
    void ShowNewGuide(NGStepsData datas);
    const NGStepsData& GetUserData() const { return userData; }

    // The home page is still to be explained.
    bool GetIsShowMainGuide() const;

private:
    NGStepsData userData;
};

}
