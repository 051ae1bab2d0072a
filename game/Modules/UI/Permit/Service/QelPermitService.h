#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// The level pass: rewards along the player's levels, on three tracks.
class QelPermitService : public Qel::QelInstance<QelPermitService>
{
public:
    void OnInit() {}
    void Init();
};

}
