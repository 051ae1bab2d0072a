#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"

#include "game/Modules/UI/Common/Service/QelCommonService.h"

namespace Lumara {

void QelPiggyService::InitData()
{
    const QelCommonService& common = QelCommonService::Instance();
    Piggy_ads_id = common.GetIntCommonValue("Piggy_ads_id");
    Piggy_buy_id = common.GetIntCommonValue("Piggy_buy_id");
    mPiggy_Minimum_gold_coins = common.GetIntCommonValue("Piggy_Minimum_gold_coins");
    mPiggy_Incentive_video_coins = common.GetIntCommonValue("Piggy_Incentive_video_coins");
    mPiggy_Maxmum_gold_coins = common.GetIntCommonValue("Piggy_Maxmum_gold_coins");
    Piggy_Buy_Coins = common.GetIntCommonValue("Piggy_Buy_coins");
}

std::vector<QelRewardData> QelPiggyService::ReissueRewardData()
{
    return {};
}

}
