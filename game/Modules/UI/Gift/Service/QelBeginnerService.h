#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Packs for new players.
class QelBeginnerService : public Qel::QelInstance<QelBeginnerService>
{
public:
    bool IsShowPop() const;
};

}
