#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/AdActivity/Service/VideoLadder.h"
#include "game/Modules/UI/Common/Service/Seller.h"

namespace Lumara {

// A video was watched or the prize taken; the player has looked at what a step brought; he has bought all the rest.
inline constexpr Qel::News<> LadderChanged{AdActivity_EventId, "SevenDays_RefresData"};
inline constexpr Qel::News<> LadderClimbed{AdActivity_EventId, "AdActivity_ShowEffect"};
inline constexpr Qel::News<> LadderSkipped{AdActivity_EventId, "AdActivity_CloseForm"};

// A ladder of gifts for those who rarely watch a video and have hardly bought anything. Each step takes some videos,
// the points of the steps lead to a prize, and who doesn't care for videos can buy all of it at once. It stands for two
// days or so; the next one comes after a pause.
class QelAdActivityService : public Qel::QelInstance<QelAdActivityService>, public VideoLadder, public Seller
{
public:
    void SendADPlay(const QelAdActivityData& step);
    void ClaimPrizeReward() override;
    void OpenInitNoAdsForm(); // the player looks at the ladder

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;

    void InitData() override { InitLadder(); }

private:
    bool OnVideo(const QelAdActivityData& step);
    void OnClimbed();
    void ClaimAllReward();
    void ShowOpenNoAdsForm() const;
};

}
