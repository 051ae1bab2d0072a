#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Decides when an interstitial may show, and offers to switch them off.
class QelNoAdsService : public Qel::QelInstance<QelNoAdsService>
{
public:
    void Init();
    // One attempt, for a row of AdInfo.
    void PlayIns(int adId);
    // Loads the next interstitial when one will be wanted.
    void LevelUpCheckCondtion();
    bool IsShowPop() const;
};

}
