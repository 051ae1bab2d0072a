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
    // Those of a player's first week, by the weeks of check-ins behind him: the prizes lay there before.
    static void SetFirst(QelSevenDaysStorageData& week, int checkInWeeks);
    // For a week that begins: the usual one when no special one is left.
    static int Next(const QelSevenDaysStorageData& week);
    // For this moment: the next one, if the player has won its family elsewhere meanwhile.
    static int GrandPrize(const QelSevenDaysStorageData& week);
    // The prize itself, or the usual grand prize in place of one that was overtaken.
    static int WorthGiving(int rewardId);

    static bool IsScore(const QelRewardData& reward);
};

}
