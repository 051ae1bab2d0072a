#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// The lucky wheel.
class QelWheelService : public Qel::QelInstance<QelWheelService>
{
public:
    void InitRedPoint() {}
    // How often the player has drawn.
    int GetTotalCount() const;
};

}
