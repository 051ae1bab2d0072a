#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// A service that sells something for money and can hand it out again when the shop says that a purchase got lost.
class QelReissueInterface
{
public:
    virtual ~QelReissueInterface() = default;

    virtual QelRewardDataList ReissueRewardData() = 0;
};

}
