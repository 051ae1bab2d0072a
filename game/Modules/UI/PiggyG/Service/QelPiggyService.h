#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// The numbers of the piggy bank, which fills as levels are won. What is in it belongs to the player's record.
class QelPiggyService : public Qel::QelInstance<QelPiggyService>, public QelReissueInterface
{
public:
    int Piggy_ads_id = 0; // what the shop calls the two ways to empty it
    int Piggy_buy_id = 0;
    int mPiggy_Minimum_gold_coins = 0;    // below this a video pays nothing
    int mPiggy_Incentive_video_coins = 0; // the most that a video pays
    int mPiggy_Maxmum_gold_coins = 0;
    int Piggy_Buy_Coins = 0; // what breaking it pays besides its content

    void InitData() override;
    std::vector<QelRewardData> ReissueRewardData() override;
};

}
