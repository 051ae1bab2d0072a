#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Permit/Data/QelPermitData.h"

namespace Lumara {

// The player owns another track; he has collected the rewards of a level.
inline constexpr Qel::News<PermitType> PermitBought{Permit_EventId, "Permit_RefresUnlock"};
inline constexpr Qel::News<> PermitCollected{Permit_EventId, "Permit_RefresData"};

// The level pass: rewards at the player's levels, on a track that is free and on two that are sold. Whoever buys one
// later still finds on it the rewards of all levels that he has reached.
class QelPermitService : public Qel::QelInstance<QelPermitService>, public Seller
{
public:
    static constexpr const char* mPermitStorageKey = "PermitStorageKey";

    void OnInit() {} // being asked for is enough

    std::vector<QelPermitInfoData>& Levels() { return mLevels; } // from the lowest on
    int NextLevelIndex() const; // the first that the player hasn't reached; the last one if he has reached all

    bool Owns(PermitType track) const { return mPermitData->HavePermit.Contains(int(track)); }
    bool IsHavePermit(PermitType track) const { return !Owns(track); } // to be had, whatever the name seems to say
    bool CanCollect(const QelPermitInfoData& level, PermitType track) const;
    QelShopData* ShopData(PermitType track) const; // none for one that isn't sold

    // All that the level has for him on the tracks that he owns.
    void SendCollect(QelPermitInfoData& level);

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;

    void InitData() override;

private:
    void CheckPointRed() const;

    Qel::Stored<QelPermitData> mPermitData{mPermitStorageKey, {{{int(PermitType::Free)}}}};
    std::vector<QelPermitInfoData> mLevels;
};

}
