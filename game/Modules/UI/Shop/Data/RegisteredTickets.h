#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// The tickets that come with what is sold: who gives them registers it in his source file, and the shop asks here. By
// rows of RankingExtraScoreInfo; nothing for most, and at most times.
class RegisteredTickets
{
public:
    using Give = QelRewardDataList (*)(int extraScoreId);

    explicit RegisteredTickets(Give give) { sGive = give; }
    static QelRewardDataList Of(int extraScoreId) { return sGive ? sGive(extraScoreId) : QelRewardDataList(); }

private:
    inline static Give sGive = nullptr;
};

}
