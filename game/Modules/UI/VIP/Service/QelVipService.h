#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/VIP/Data/QelVipData.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"
#include "game/Modules/UI/VIP/Data/VipType.h"

#include <map>
#include <memory>

namespace Qel {
class QelPayData;
}

namespace Lumara {

// A membership was bought or renewed, or its daily package was handed out.
inline constexpr Qel::News<> MembershipChanged{Home_EventId, "Vip_Refresh_RedPoint"};

// The memberships, which open privileges for a week, a month or for good. Whoever honours a privilege asks for it when
// it matters: it may begin and end at any moment.
//
//     if (QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_Max_Combo_20))
class QelVipService : public Qel::QelInstance<QelVipService>, public Seller
{
public:
    inline static std::string sCachedUserSubscribe = "0"; // "week", "monthly" or "lifetime", as statistics know it

    int VipType() const; // see VipType.h; 0 for none
    bool IsVip() const;
    bool HasPrivilege(VipPrivilegeType type) const;

    const QelVipData* GetVipData(int tier) const; // none for an unknown one
    // The one that opens most; of those that open the same, the one that lasts longest. None without any.
    const QelVipData* GetCurrentValidVip() const;

    // --- Joining
    void ToPay(const QelVipData& vipData) const;
    // It runs from now on, whatever was paid for it: for so many days, or a week, a month or for ever.
    void PayVipSuccess(int tier, std::optional<int> days = {});

    // --- What members find in the club every day
    enum class VIPRewardClaimStatus
    {
        VIPRewardClaimStatus_NULL, // for others
        VIPRewardClaimStatus_Unclaimed,
        VIPRewardClaimStatus_Claimed
    };
    VIPRewardClaimStatus IsVipRewardClaimed() const;
    bool GetVipRewards(); // gives and shows it; false when there is none today

    std::map<int, int> ChosenTiers; // the membership that each form has shown last, by the form's number

    bool Sells(int shopId) const override { return TierOf(shopId); }
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;

    void InitData() override;

private:
    const QelVipData* TierOf(int shopId) const; // none for what isn't a membership
    void OnStoreRecord(const Qel::QelPayData& record);
    void SetUserSubscribeAnalytics(const char* subscribe) const;

    std::vector<std::unique_ptr<QelVipData>> vipDataList; // as in the table
};

}
