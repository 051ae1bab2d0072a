#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

class QelWheelTurnInfo;

// What one purchase brought at a wheel, draw by draw.
struct WheelDraw
{
    struct Prize
    {
        int sector = 0; // its place on the wheel, from 0
        QelRewardData reward;
    };

    const QelWheelTurnInfo* wheel = nullptr;
    std::vector<Prize> prizes;

    QelRewardDataList Rewards() const
    {
        QelRewardDataList rewards;
        for (const Prize& prize : prizes)
            rewards.push_back(prize.reward);
        return rewards;
    }
};

}
