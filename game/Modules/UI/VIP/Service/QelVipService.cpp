/*
 * Holds the memberships and answers which of them counts now. Every question about privileges goes
 * through GetCurrentValidVip, which looks at the clock anew each time, so an expired membership
 * drops out without any event. Purchases arrive through OnSold and PayVipSuccess, renewals through
 * OnStoreRecord, and both change the data before they push MembershipChanged. InitData has to run
 * first, as it fills the list the rest works on.
 */
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelVipInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelVipService> sSeller{"VIP", UIFormId::VipForm};

const RegisteredFeature sFeature({.form = UIFormId::VipPopForm,
                                  .isDue = [] { return !QelVipService::Instance().IsVip(); }});

const RegisteredFigures sFigures({
    {"VipLefttime", [] { return int(QelVipService::Instance().VipType() == VipType_Lefttime); }},
});

struct Membership
{
    int tier = 0;
    std::optional<int> days{}; // older games only noted which one it was
    MEMBERS(Membership, tier, days)
};

// 0 is for no membership, and the callers clamp the type to 0 to 3 before they look here.
constexpr const char* StatisticsNames[] = {"", "week", "monthly", "lifetime"}; // by tier

QelShopData* DailyPackage()
{
    return QelShopService::Instance().GetShopData(
        QelCommonService::Instance().GetIntCommonValue("VipPrivilege_PackageID", 40001));
}

}

void QelVipService::InitData()
{
    for (const QelVipInfo& row : QelGameEntryBase::DataTable->All<QelVipInfo>())
        vipDataList.push_back(std::make_unique<QelVipData>(row));
    GameEntry::Platform->OnUpdatePayCallBack.Add(this, &QelVipService::OnStoreRecord);
}

// --- What the player has

const QelVipData* QelVipService::GetVipData(int tier) const
{
    const auto place = std::ranges::find(vipDataList, tier, &QelVipData::InfoId);
    return place == vipDataList.end() ? nullptr : place->get();
}

const QelVipData* QelVipService::GetCurrentValidVip() const
{
    const QelVipData* current = nullptr;
    for (const auto& tier : vipDataList) {
        // The privileges are compared as one number, and the end decides only between equal ones.
        // A membership that opens all that another does and more has the larger number, so it wins
        // even if it ends sooner.
        const auto worth = [](const QelVipData& data) { return std::pair(data.Permission(), data.EndTime()); };
        if (tier->IsValidity() && (!current || worth(*tier) > worth(*current)))
            current = tier.get();
    }
    // With a valid membership only the word is noted, and nothing is sent. Without one, the change
    // to an empty word is sent once, so a question asked after the end is what reports the lapse.
    if (current)
        sCachedUserSubscribe = StatisticsNames[std::clamp(current->VipInfo().VipType, 0, 3)];
    else
        SetUserSubscribeAnalytics("");
    return current;
}

int QelVipService::VipType() const
{
    const QelVipData* current = GetCurrentValidVip();
    return current ? current->VipInfo().VipType : 0;
}

bool QelVipService::IsVip() const
{
    const QelVipData* current = GetCurrentValidVip();
    return current && current->Permission() > 0;
}

bool QelVipService::HasPrivilege(VipPrivilegeType type) const
{
    const QelVipData* current = GetCurrentValidVip();
    // All the bits asked for have to be there, so a combination of privileges is granted only as a
    // whole.
    return current && current->Permission() > 0 && (current->Permission() & int(type)) == int(type);
}

void QelVipService::SetUserSubscribeAnalytics(const char* subscribe) const
{
    // The comparison is with the previous word, so asking again and again sends nothing new.
    if (std::exchange(sCachedUserSubscribe, subscribe) != subscribe)
        QelAnalyticsService::Instance().SendDynamicCommonProperties();
}

// --- Joining

void QelVipService::ToPay(const QelVipData& vipData) const
{
    QelShopData* item = vipData.AppShopData();
    if (item && item->TodayIsBuy())
        QelShopService::Instance().ToPay(item, UIFormId::VipForm);
    else
        Qel::QelDebug::LogD("The purchase limit has been reached", "FFCC00");
}

const QelVipData* QelVipService::TierOf(int shopId) const
{
    const auto place =
        std::ranges::find(vipDataList, shopId, [](const auto& tier) { return tier->VipInfo().AppShopId; });
    return place == vipDataList.end() ? nullptr : place->get();
}

std::string QelVipService::Promise(const QelShopData& item) const
{
    const QelVipData* tier = TierOf(item.InfoId());
    // The days are written down with the order, so a later change of the table doesn't alter what
    // was sold. OnSold reads them back.
    return tier ? Engine::ToJson(Membership{tier->InfoId(), tier->VipInfo().VipTime}) : "";
}

void QelVipService::OnSold(const ShopOrder& order)
{
    // A promise is either the JSON from Promise or a bare number, which gives the tier alone.
    // Without days, PayVipSuccess falls back on UsualDays.
    const bool isWhole = order.promise.starts_with('{');
    const auto bought = isWhole ? order.Promised<Membership>() : Membership{order.Promised<int>()};
    // PayVipSuccess passes over an unknown tier in silence, so the caller is told here that the
    // order couldn't be met.
    if (!GetVipData(bought.tier))
        throw std::runtime_error("there is no membership " + std::to_string(bought.tier));
    PayVipSuccess(bought.tier, bought.days);
}

void QelVipService::PayVipSuccess(int tier, std::optional<int> days)
{
    const auto place = std::ranges::find(vipDataList, tier, &QelVipData::InfoId);
    if (place == vipDataList.end())
        return;
    (*place)->AddReceiveCount(days.value_or((*place)->UsualDays()));
    // The data has been renewed by now, and the news comes last, so whoever hears it finds the new
    // state.
    SetUserSubscribeAnalytics(StatisticsNames[std::clamp((*place)->VipInfo().VipType, 0, 3)]);
    MembershipChanged.Push(this);
}

void QelVipService::OnStoreRecord(const Qel::QelPayData& record)
{
    // The search goes on after a match, so every membership sold under the same shop id is brought
    // up to date.
    for (const auto& tier : vipDataList) {
        if (tier->VipInfo().AppShopId != record.mPayId)
            continue;
        tier->Update();
        MembershipChanged.Push(this);
    }
}

// --- Every day

QelVipService::VIPRewardClaimStatus QelVipService::IsVipRewardClaimed() const
{
    using enum VIPRewardClaimStatus;
    if (!HasPrivilege(VipPrivilegeType::VipPrivilegeType_FreeGiveDiamonds))
        return VIPRewardClaimStatus_NULL;
    const QelShopData* package = DailyPackage();
    // Without a package in the shop there is nothing to fetch, and it counts as claimed.
    return package && package->TodayIsBuy() ? VIPRewardClaimStatus_Unclaimed : VIPRewardClaimStatus_Claimed;
}

bool QelVipService::GetVipRewards()
{
    if (IsVipRewardClaimed() != VIPRewardClaimStatus::VIPRewardClaimStatus_Unclaimed)
        return false;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    // The package is there: the status above is Unclaimed only when DailyPackage found one.
    QelShopData& package = *DailyPackage();
    package.AddBuyCount();
    package.AddReceiveCount();
    Rewards::Give(package.RewardData(), UIFormId::VipForm);
    MembershipChanged.Push(this);
    return true;
}

}
