#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// An offer for a short time after a level.
class QelGoldGiftService : public Qel::QelInstance<QelGoldGiftService>
{
public:
    // After each result: begins an offer when one is due, and shows it.
    void CheckPopUpForm(bool isGuide, bool isEnd);
};

}
