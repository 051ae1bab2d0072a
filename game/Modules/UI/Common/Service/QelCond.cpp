#include "game/Modules/UI/Common/Service/QelCond.h"

#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

namespace {

constexpr int VipTypeLifetime = 3;

const LastDayRewardData& Ads()
{
    return QelAdService::Instance().LastDayRewardData();
}
const QelPlayerService& Player()
{
    return QelPlayerService::Instance();
}
const QelPropCostData& Spent()
{
    return Player().PropCostData();
}
const QelShopService& Shop()
{
    return QelShopService::Instance();
}
const QelRankingStorageData* Ranking()
{
    return QelRankingService::Instance().RankingStorageData();
}

int IsSeriesBought(int seriesId)
{
    const QelIndDayGiftData* offer = QelIndDayGiftService::Instance().IndDayGiftData();
    return offer && offer->IsBuySeriesId.Contains(seriesId);
}

}

Kit::Conditions QelCond::Vocabulary()
{
    return {
        "Lumara.QelCond",
        {
            // Advertisements watched, money and currencies spent; "day" is what has come since the day last changed
            {"Total_rewad_count", [] { return Ads().mTotal_rewad_count; }},
            {"Day_revad_count", [] { return Ads().mCurrRewadrAdCount; }},
            {"Total_purchase_amount", [] { return Shop().GetPaySuccessAmount(); }},
            {"Day_purchase_amount", [] { return Shop().GetDayPaySuccessAmount(); }},
            {"Total_gold_use", [] { return Spent().Cumulative_Gold_Cost; }},
            {"Day_gold_use", [] { return Spent().Day_Gold_Cost; }},
            {"Total_gem_use", [] { return Spent().Cumulative_Diamond_Cost; }},
            {"Day_gem_use", [] { return Spent().Day_Diamond_Cost; }},

            // What the player has done and has
            {"Total_login_count", [] { return Spent().User_AddLoginDay; }},
            {"Pick_epic_count", [] { return QelWheelService::Instance().GetTotalCount(); }},
            {"Video_download_count", [] { return QelPhotoService::Instance().VideoDownloadData.VideoDownloadCount; }},
            {"Tips_conut", [] { return Ranking() ? Ranking()->Ranking_TotalScore : 0; }},
            {"Gold", [] { return Player().GetGold(); }},
            {"Diamond", [] { return Player().GetProp(PropEnumType::Diamond); }},
            {"Level_Max", [] { return Player().GetLevel(); }},
            {"User_Pay", [] { return Shop().GetPaySuccessCount(); }},
            {"VipPlusCount", [] { return int(QelVIPPulsService::Instance().IsBuyVipPlus()); }},
            {"VipLefttime", [] { return int(QelVipService::Instance().VipType() == VipTypeLifetime); }},
            {"purchase_no_time", [] { return Shop().GetLastBuy(); }},      // hours
            {"login_no_time", [] { return Player().GetLastLoginDays(); }}, // hours too
            {"rank_count", [] { return Ranking() ? Ranking()->SendGift_Count : 0; }},

            // Offers
            {"WorldCupIsBuy", [] { return int(QelWorldCupGiftService::Instance().IsBuy()); }},
            {"PastBuyId", [](int id) { return int(QelPastGiftService::Instance().IsBuyBySeriesID(id)); }},
            {"IndDayBuyId", [](int id) { return IsSeriesBought(id); }},
            {"Pack3in1_Count", [] { return QelContPurService::Instance().ContPurStorageData().BuyCount; }},
            {"GiftInfinity_Count",
             [] { return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mTotalBuyCount; }},
        }};
}

}
