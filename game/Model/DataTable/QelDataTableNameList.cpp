/*
 * Builds the list of table names and, as a side effect of building it, registers a row class with
 * the kit for each name. Every entry calls the Table helper, which registers its Row type and
 * hands back the short name for the list. All this happens while the program's static objects are
 * set up. A new table therefore needs its header included here and one entry in the list; without
 * the entry, its class isn't registered here and its name isn't listed.
 */
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelAdActivityInfo.h"
#include "game/Model/DataTable/QelAdInfo.h"
#include "game/Model/DataTable/QelBeginnerGiftInfo.h"
#include "game/Model/DataTable/QelCommonInfo.h"
#include "game/Model/DataTable/QelCommonRewardInfo.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Model/DataTable/QelDailyGiftInfo.h"
#include "game/Model/DataTable/QelDailyRewardInfo.h"
#include "game/Model/DataTable/QelDiscountInfo.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelEntityInfo.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelGoldGiftInfo.h"
#include "game/Model/DataTable/QelGuideGameInfo.h"
#include "game/Model/DataTable/QelInfiniteGiftInfo.h"
#include "game/Model/DataTable/QelInsufficientPropInfo.h"
#include "game/Model/DataTable/QelLanguageTypeInfo.h"
#include "game/Model/DataTable/QelMainEventInfo.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Model/DataTable/QelPermitInfo.h"
#include "game/Model/DataTable/QelPermitRewardInfo.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Model/DataTable/QelPhotoInfoActivityGift.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Model/DataTable/QelPhotoInfoLongTerm.h"
#include "game/Model/DataTable/QelPhotoInfoMain.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPrivilegeInfo.h"
#include "game/Model/DataTable/QelPropBuyInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelQualityStarInfoData.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Model/DataTable/QelRankingTimeInfo.h"
#include "game/Model/DataTable/QelSceneInfo.h"
#include "game/Model/DataTable/QelSevenDaysTaskInfo.h"
#include "game/Model/DataTable/QelShopGiftRewardInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Model/DataTable/QelSoundInfo.h"
#include "game/Model/DataTable/QelTaskInfo.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Model/DataTable/QelUserNameInfo.h"
#include "game/Model/DataTable/QelVipInfo.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "kit/Tables.h"

namespace Lumara {

namespace {

// Lets the kit make tables of this class, which it finds by its full name.
template <class Row>
std::string Table(const std::string& name)
{
    // The static belongs to one instantiation of the template, so each Row has its own object,
    // made on the first call and kept until the program exits. A second call with the same Row and
    // another name would return that name but register nothing. The compiler doesn't compare the
    // text with the type: the name must be the class name without "Qel", so that "AdInfo" with
    // QelAdInfo registers "Lumara.QelAdInfo".
    static const Kit::RegisteredRow<Row> registered("Lumara.Qel" + name);
    // The name goes back without the prefix, so the list and the kit hold different forms of it:
    // "ShopInfo" in the list, "Lumara.QelShopInfo" in the registration.
    return name;
}

}

// The entries of a braced list are evaluated from first to last, so classes are registered in the
// same order as their names are listed. The vector is filled at run time, before which it is
// empty: static objects in other source files mustn't read it while they are being set up, since
// their order relative to this one isn't fixed. Moving an entry changes the order of reading, and
// removing one also drops the registration of its class.
const std::vector<std::string> QelDataTableNameList::DataTableNames = {
    Table<QelAdActivityInfo>("AdActivityInfo"),
    Table<QelAdInfo>("AdInfo"),
    Table<QelBeginnerGiftInfo>("BeginnerGiftInfo"),
    Table<QelCommonInfo>("CommonInfo"),
    Table<QelCommonRewardInfo>("CommonRewardInfo"),
    Table<QelDailyDareInfo>("DailyDareInfo"),
    Table<QelDailyGiftInfo>("DailyGiftInfo"),
    Table<QelDailyRewardInfo>("DailyRewardInfo"),
    Table<QelDiscountInfo>("DiscountInfo"),
    Table<QelElementDevelopSeriesInfo>("ElementDevelopSeriesInfo"),
    Table<QelEntityInfo>("EntityInfo"),
    Table<QelFunctionUnlockInfo>("FunctionUnlockInfo"),
    Table<QelGoldGiftInfo>("GoldGiftInfo"),
    Table<QelGuideGameInfo>("GuideGameInfo"),
    Table<QelInfiniteGiftInfo>("InfiniteGiftInfo"),
    Table<QelInsufficientPropInfo>("InsufficientPropInfo"),
    Table<QelLanguageTypeInfo>("LanguageTypeInfo"),
    Table<QelMainEventInfo>("MainEventInfo"),
    Table<QelMapLevelInfo>("MapLevelInfo"),
    Table<QelPastGiftInfo>("PastGiftInfo"),
    Table<QelPermitInfo>("PermitInfo"),
    Table<QelPermitRewardInfo>("PermitRewardInfo"),
    Table<QelPhotoGiftSeriesInfo>("PhotoGiftSeriesInfo"),
    Table<QelPhotoMainChapterInfo>("PhotoMainChapterInfo"),
    Table<QelPhotoSeriesInfo>("PhotoSeriesInfo"),
    Table<QelPrivilegeInfo>("PrivilegeInfo"),
    Table<QelPropBuyInfo>("PropBuyInfo"),
    Table<QelPropInfo>("PropInfo"),
    Table<QelRankingExtraScoreInfo>("RankingExtraScoreInfo"),
    Table<QelRankingGiftInfo>("RankingGiftInfo"),
    Table<QelRankingLevelInfo>("RankingLevelInfo"),
    Table<QelRankingScoreInfo>("RankingScoreInfo"),
    Table<QelRankingTimeInfo>("RankingTimeInfo"),
    Table<QelSceneInfo>("SceneInfo"),
    Table<QelSevenDaysTaskInfo>("SevenDaysTaskInfo"),
    Table<QelShopGiftRewardInfo>("ShopGiftRewardInfo"),
    Table<QelShopInfo>("ShopInfo"),
    Table<QelSoundInfo>("SoundInfo"),
    Table<QelTaskInfo>("TaskInfo"),
    Table<QelUIFormInfo>("UIFormInfo"),
    Table<QelUnlockInfo>("UnlockInfo"),
    Table<QelUserNameInfo>("UserNameInfo"),
    Table<QelVipInfo>("VipInfo"),
    Table<QelWheelTurnInfo>("WheelTurnInfo"),
    Table<QelPhotoInfoMain>("PhotoInfoMain"),
    Table<QelPhotoInfoDaily>("PhotoInfoDaily"),
    Table<QelPhotoInfoLongTerm>("PhotoInfoLongTerm"),
    Table<QelPhotoInfoActivityGift>("PhotoInfoActivityGift"),
    Table<QelQualityStarInfoData>("QualityStarInfoData"),
};

}
