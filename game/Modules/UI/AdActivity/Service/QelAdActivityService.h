#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Modules/UI/AdActivity/Data/QelAdActivityData.h"
#include "game/Modules/UI/AdActivity/Data/QelAdActivityStorageData.h"
#include "game/Modules/UI/Common/Service/Seller.h"

#include <optional>

namespace Lumara {

// A video was watched or the prize taken; the player has looked at what a step brought; he has bought all the rest.
inline constexpr Qel::News<> LadderChanged{210001, "SevenDays_RefresData"};
inline constexpr Qel::News<> LadderClimbed{210001, "AdActivity_ShowEffect"};
inline constexpr Qel::News<> LadderSkipped{210001, "AdActivity_CloseForm"};

// A ladder of gifts for those who rarely watch a video and have hardly bought anything. Each step takes some videos,
// the points of the steps lead to a prize, and who doesn't care for videos can buy all of it at once. It stands for two
// days or so; the next one comes after a pause.
class QelAdActivityService : public Qel::QelInstance<QelAdActivityService>, public Seller
{
public:
    static constexpr const char* mStorageKey = "AdActivityKey";
    static constexpr const char* mVideosKey = "AdActivityDataKey"; // watched for the next step

    const QelAdActivityStorageData& AdActivityStorageData() const { return *mStorage; }
    std::vector<QelAdActivityData> AdActivityDatas() const; // steps that are left, the next one in front
    std::optional<QelAdActivityData> AdActivityDataPrize() const;
    QelRewardDataList RewardsLeft() const; // what is still to be had, each thing once
    bool IsNext(const QelAdActivityData& step) const;
    int AdPlayCount() const;

    // --- From one ladder to the next
    bool CheckActivityData(); // sets up the next one when it is time; false while this player gets none
    void CheckActivityEnd();
    void ResetData();       // sets one up now
    bool IsRunning() const; // it stands, and something is left
    bool IsOpen();          // the same, after a look at the clock

    void SendADPlay(const QelAdActivityData& step);
    bool CanClaimPrize() const;
    void ClaimPrizeReward();
    void OpenInitNoAdsForm(); // the player looks at the ladder

    bool Sells(int shopId) const override;
    void OnSold(QelShopData&) override;

    void InitData() override;

private:
    void CheckClock();
    bool CheckActivityOpen() const;
    void OnVideo(const QelAdActivityData& step);
    void OnClimbed();
    void ShowOpenNoAdsForm() const;
    void ShowRedPoint() const;

    Qel::Stored<QelAdActivityStorageData> mStorage{mStorageKey};
};

}
