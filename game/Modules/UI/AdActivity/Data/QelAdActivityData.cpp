/*
 * Splits the rewards of one row into points and things by the kind of each reward's prop.
 */
#include "game/Modules/UI/AdActivity/Data/QelAdActivityData.h"

#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

namespace Lumara {

namespace {

bool IsPoints(const QelRewardData& reward)
{
    // A reward without a prop row is no points, so it stays among the things.
    const QelPropInfo* prop = reward.PropInfo();
    return prop && PropEnumType(prop->PropEnum) == PropEnumType::AdActivityScore;
}

}

QelRewardDataList QelAdActivityData::Rewards() const
{
    return Rewards::Of(mInfo->RewardInfoId);
}

QelRewardDataList QelAdActivityData::Things() const
{
    QelRewardDataList things = Rewards();
    std::erase_if(things, IsPoints);
    return things;
}

int QelAdActivityData::Score() const
{
    const QelRewardDataList rewards = Rewards();
    const auto points = std::ranges::find_if(rewards, IsPoints);
    // The first entry of points counts alone: 5 and 3 give 5.
    return points == rewards.end() ? 0 : points->count;
}

}
