/*
 * Turns the reward columns of a wheel into sectors; where column 1 is too short, the others still
 * keep their places 0, 2 and 3.
 */
#include "game/Modules/UI/Shop/Data/WheelSector.h"

#include "game/Model/DataTable/QelWheelTurnInfo.h"

namespace Lumara {

std::vector<WheelSector> WheelSector::Of(const QelWheelTurnInfo& wheel)
{
    std::vector<WheelSector> sectors;
    for (int place = 0; place < wheel.RewardCount(); ++place) {
        const std::vector<int>& column = wheel.GetRewardAt(place);
        if (column.size() >= 4)
            sectors.push_back({place, PropEnumType(column[0]), column[1], column[2], column[3]});
    }
    return sectors;
}

}
