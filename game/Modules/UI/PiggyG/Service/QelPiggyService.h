#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Common/Service/Seller.h"

#include <vector>

namespace Lumara {

// The piggy bank, which fills as levels are won. Broken for money it pays twice what is in it and something on top; a
// video shakes a part of it out. What is in it belongs to the player's record.
class QelPiggyService : public Qel::QelInstance<QelPiggyService>, public Seller
{
public:
    int Piggy_ads_id = 0; // what the shop calls the two ways to empty it
    int Piggy_buy_id = 0;
    int mPiggy_Minimum_gold_coins = 0;    // below this a video pays nothing
    int mPiggy_Incentive_video_coins = 0; // the most that a video pays
    int mPiggy_Maxmum_gold_coins = 0;
    int Piggy_Buy_Coins = 0; // what breaking it pays besides its content

    static int Jar(); // what is in it
    // How it feels with so much in it: 1 nothing to be had, 2 worth a video, 3 worth the most that a video pays.
    int MoodAt(int jar) const;
    int VideoPays() const;
    int BreakingPays() const;
    float PartOfJar(int gold) const; // from 0 for empty to 1 for full

    // What fell out of it. A form that breaks it before the player's eyes shows that in its own time; without one he
    // sees it at once. False when there was nothing.
    bool ShowWhatFellOut();

    bool Sells(int shopId) const override { return shopId == Piggy_buy_id || shopId == Piggy_ads_id; }
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void ShowMark() const; // on while a video would pay something

    void InitData() override;

private:
    void FallOut(int gold, const QelRewardDataList& tickets);

    QelRewardDataList mFellOut;
};

}
