#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/DailyMark.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Gift/Data/QelNoAdsStorageData.h"

namespace Lumara {

// Advertising breaks between levels: for whom, how often, and when the player is offered to be rid of them. They are
// only for those whom the remote value "InterstitialAd" names, so without it there are none.
class QelNoAdsService : public Qel::QelInstance<QelNoAdsService>, public Seller
{
public:
    static constexpr const char* AdNoAdsStorageKey = "AdNoAdsStorageKey";

    void Init();
    bool CheckCondtion() const;  // this player has them
    void PlayIns(int adId);      // a moment for one, by its row in AdInfo; the first such moment only loads it
    void LevelUpCheckCondtion(); // he may have them from now on
    bool IsShowPop() const { return false; } // it comes with the breaks and never with other offers

    QelShopData* Item() const; // what ends them for good
    void ShowRedPoint() const { mMark.Seen(); }

    bool Sells(int shopId) const override;
    void OnSold(const ShopOrder&) override {} // the player has it with its rewards
    OfferWindow OnShelf(const QelShopData&) const override;

private:
    const QelPushAdCond* Policy() const;
    void Load(int adId);
    void CheckPop();

    Qel::Stored<QelNoAdsStorageData> mNoAdsStorageData{AdNoAdsStorageKey};
    DailyMark mMark{"NoAds_RedPoint", RedPointType::NoAds_RedPoint};
    mutable std::optional<QelPushAdCond> mPushNoAds; // read when somebody first asks, and stays for the run
    mutable std::string mReadPolicy;                 // the remote value that was read last, whole or not
    bool IsLoadingInt = false;                       // since then there is one, or there will be
    std::int64_t IntPlayTime = 0;                    // when the last one was loaded or shown
    int TempInsOpenCompCount = 0;                    // how many were shown since the offer
};

}
