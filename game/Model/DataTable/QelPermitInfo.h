#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A track of the level pass.
class QelPermitInfo : public Qel::QelModelBase
{
public:
    int PermitCode = 0; // 0 free, 1 high, 2 ultra
    int ShopId = 0;
    MEMBERS(QelPermitInfo, PermitCode, ShopId)
};

}
