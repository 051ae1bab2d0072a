#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

struct QelSevenDaysStorageData;

// What a week of tasks gives, by rows of CommonRewardInfo. The first grand prizes are special: each brings a family of
// goods. As some families can be won elsewhere too, one that the player has by then is passed over, or it would bring
// him nothing.
class WeeklyPrizes
{
public:
    // For this player and week; the usual one when no special one is left. One that was won stays.
    static int GrandPrize(const QelSevenDaysStorageData& week);
    // The prize itself, or the usual grand prize in place of one that was overtaken.
    static int WorthGiving(int rewardId);

    static bool IsScore(const QelRewardData& reward);
};

}
