#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// The families of elements, which the player collects and raises.
class QelElementDevelopService : public Qel::QelInstance<QelElementDevelopService>
{
public:
    void Init() {}
    // Gives the player a family, once.
    void SendGainGameIcon(int seriesId);
};

}
