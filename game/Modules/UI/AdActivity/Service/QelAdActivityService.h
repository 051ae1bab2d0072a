#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// A ladder of gifts, each for an advertisement.
class QelAdActivityService : public Qel::QelInstance<QelAdActivityService>
{
public:
    bool IsOpen();
};

}
