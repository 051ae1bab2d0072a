/*
 * Joins a row of the shop's table with the player's stored counts, and tells from them whether the
 * item can be bought, what it costs and what it gives. The counts are read once in the constructor
 * and saved after each change. No timer resets them: BeginDay does it when the item is loaded or
 * counted, and TodayIsBuy allows for a day that has ended without a reset. GetGoodsPriceByString
 * and GetGoodsPriceByNum go through DiscountAppShopData, which may answer with another item, while
 * the store's own offers are read for this item itself.
 */
#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Platform/QelPayData.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelShopGiftRewardInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Data/RegisteredTickets.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>
#include <cmath>

using Qel::QelGameEntryBase;
using Qel::QelPayData;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

std::string StorageKey(int id)
{
    // Item 12 is kept under ShopStorageKey12. With another format the counts saved so far would no
    // longer be found.
    return Engine::Format("ShopStorageKey{0}", id);
}

}

QelShopData::QelShopData(const QelShopInfo& info) : mInfo(info)
{
    Qel::QelSettingHelper& settings = *QelGameEntryBase::Setting;
    const std::string key = StorageKey(info.Id());
    const bool isStored = settings.HasSetting(key);
    mShopStorageData = settings.GetObject<Lumara::ShopStorageData>(key);
    // The last day may have ended while the game was closed.
    if (isStored)
        BeginDay();
    else
        SaveData();
}

int QelShopData::InfoId() const
{
    return mInfo.Id();
}

const QelRewardDataList& QelShopData::RewardData() const
{
    return Rewards::Of(mInfo.Reward);
}

ShopCostType QelShopData::CostType() const
{
    return ShopCostType(mInfo.CostType);
}

// --- How often

bool QelShopData::TodayIsBuy() const
{
    // A limit of 0 means no limit. With a limit of 3 and three received, the item is sold out
    // until its day is over. This only answers; the count itself stays until BeginDay clears it.
    return mInfo.LimitCount == 0 || mShopStorageData.mReceiveCount < mInfo.LimitCount || IsDayOver();
}

bool QelShopData::IsDayOver() const
{
    // Without Reset this is never true, so the limit holds for good.
    return mInfo.Reset && !QelTimeUtils::IsToday(mShopStorageData.mLastBuyTime);
}

void QelShopData::BeginDay()
{
    if (!IsDayOver())
        return;
    mShopStorageData = {};
    // The new time makes IsDayOver false for the rest of the day. With an old one, each later
    // count would clear the record again.
    mShopStorageData.mLastBuyTime = QelTimeUtils::CurrentTimeMillis();
    SaveData();
}

void QelShopData::AddBuyCount()
{
    BeginDay(); // it may have begun while a video was shown
    ++mShopStorageData.mBuyCount;
    SaveData();
}

void QelShopData::AddReceiveCount()
{
    // Must come before the count and the new time, or yesterday's count would go on as today's.
    BeginDay();
    ++mShopStorageData.mReceiveCount;
    // Asked after the count has gone up. With a limit of 2, the first receipt clears mBuyCount for
    // the next round; the second sells the item out and leaves it as it is.
    if (TodayIsBuy())
        mShopStorageData.mBuyCount = 0;
    mShopStorageData.mLastBuyTime = QelTimeUtils::CurrentTimeMillis();
    SaveData();
}

void QelShopData::SaveData() const
{
    QelGameEntryBase::Setting->SetObject(StorageKey(InfoId()), mShopStorageData);
}

// --- What it costs

const QelDiscountData* QelShopData::GetDiscount() const
{
    return QelDiscountService::Instance().GetShopToDiscountData(InfoId());
}

const QelDiscountData* QelShopData::IsDiscount() const
{
    const QelDiscountData* discount = GetDiscount();
    // Null unless the discount exists, is unused and is within its time, so callers need only one
    // test.
    return discount && !discount->mIsBuy && QelDiscountService::isActionTime(discount) ? discount : nullptr;
}

const QelShopData& QelShopData::DiscountAppShopData() const
{
    const QelDiscountData* discount = IsDiscount();
    const QelShopData* target = discount ? QelShopService::Instance().GetShopData(discount->mDiscountId) : nullptr;
    // If the other item isn't found, this one is sold at its own price. Only one step is taken: a
    // discount on the target itself isn't followed.
    return target ? *target : *this;
}

std::string QelShopData::GetGoodsPriceByString() const
{
    return DiscountAppShopData().OriginalPrice();
}

float QelShopData::GetGoodsPriceByNum() const
{
    // From the table, not from the store, so it can differ from the amount in
    // GetGoodsPriceByString.
    return DiscountAppShopData().mInfo.Cost;
}

int QelShopData::SavingOver(const std::vector<const QelShopData*>& others) const
{
    const auto hasPrice = [](const QelShopData* item) {
        return item->GetPayData() && item->GetPayData()->mPriceAmountMicros > 0;
    };
    // All or none: a single missing store price switches every item to the table's cost, since
    // micros of a currency and table costs can't be added up.
    const bool isKnown = hasPrice(this) && std::ranges::all_of(others, hasPrice);
    const auto price = [isKnown](const QelShopData* item) {
        return isKnown ? double(item->GetPayData()->mPriceAmountMicros) : double(item->Info().Cost);
    };
    double apart = 0;
    for (const QelShopData* item : others)
        apart += price(item);
    // A price of 6 against 4 and 6 apart saves 40 per cent. It is negative if this item costs
    // more, and 0 if there is nothing to compare with.
    return apart > 0 ? Engine::RoundToInt((1 - price(this) / apart) * 100) : 0;
}

const QelPayData* QelShopData::GetPayData() const
{
    return QelShopService::Instance().GetPayData(InfoId());
}

std::string QelShopData::OriginalPrice() const
{
    const QelPayData* details = GetPayData();
    // Until the store has told its price, this is the bare number from the table, without a
    // currency.
    return details ? details->mPrice : Engine::Format("{0}", mInfo.Cost);
}

std::string QelShopData::RealDiscountPrice() const
{
    const QelPayData* details = GetPayData();
    return details ? details->mOfferPrice : Engine::Format("{0}", mInfo.Cost);
}

int QelShopData::GetRealDiscount() const
{
    const QelPayData* details = GetPayData();
    // Also keeps the division below from a zero price.
    if (!details || details->mOfferPrice.empty() || details->mPriceAmountMicros <= 0)
        return 0;
    // This is the part still to be paid, not the part saved: an offer of 3 against 4 gives 75.
    // Fractions are dropped, so 59.9 becomes 59.
    const float percent = 100 * float(details->mOfferPriceAmountMicros) / float(details->mPriceAmountMicros);
    return Engine::TruncateToInt(double(std::floor(percent)));
}

bool QelShopData::DiscountPriceAndOriginalPriceIsSame() const
{
    const QelPayData* details = GetPayData();
    // Unknown details answer false, just as equal prices do.
    if (!details || details->mOfferPriceAmountMicros == details->mPriceAmountMicros)
        return false;
    Qel::QelDebug::LogD(Engine::Format("{0}=={1}", details->mOfferPriceAmountMicros, details->mPriceAmountMicros),
                        "FFCC00");
    return true;
}

// --- What comes on top

const QelRankingExtraScoreInfo* QelShopData::ExtraScoreInfo() const
{
    return QelShopService::Instance().GetScoreInfo(InfoId());
}

QelRewardDataList QelShopData::ExtraScoreReward() const
{
    const QelRankingExtraScoreInfo* info = ExtraScoreInfo();
    return info ? RegisteredTickets::Of(info->Id()) : QelRewardDataList();
}

std::vector<int> QelShopData::Families() const
{
    std::vector<int> families;
    for (const QelShopGiftRewardInfo& row : QelShopService::ShopGiftRewardInfo()) {
        if (row.ShopIds != InfoId())
            continue;
        const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoById(row.PropInfoId);
        if (!prop)
            break;
        // Only rows for developing props name families; the ids of several such rows are joined in
        // table order, repeats included.
        if (PropEnumType(prop->PropEnum) == PropEnumType::DevelopingProps)
            families.insert(families.end(), row.RewardIds.begin(), row.RewardIds.end());
    }
    return families;
}

QelElementDevelopData* QelShopData::CreatOtherRewardData() const
{
    return QelElementDevelopService::Instance().FirstNew(Families());
}

// --- Lost purchases

// The first of the cheaper versions that is marked counts, or else the item itself.
int QelShopData::CountReissues() const
{
    const std::vector<int>& lost = QelShopService::Instance().ContainReissueList();
    if (lost.empty())
        return 0;
    if (!mInfo.BelongTo.empty()) {
        for (const std::string& part : Engine::Split(mInfo.BelongTo, ',')) {
            // With "12,15" where only 15 is marked, twice, the answer is 2, and marks on this
            // item's own id are no longer looked at.
            if (const auto count = std::ranges::count(lost, Engine::ParseInt(part).value_or(0)))
                return int(count);
        }
    }
    return int(std::ranges::count(lost, InfoId()));
}

int QelShopData::GetReissueCount() const
{
    // Used as a factor for rewards, so a 0 would wipe them out.
    return std::max(CountReissues(), 1);
}

QelRewardDataList QelShopData::ReissueRewardList() const
{
    QelRewardDataList rewards = QelCommonService::MergeRewardRun(RewardData(), ExtraScoreReward());
    for (QelRewardData& reward : rewards) {
        const QelPropInfo* prop = reward.PropInfo();
        // Three lost purchases of 100 gold give 300, but developing props keep their single count.
        // A reward without a prop row is multiplied too. The list is a copy, so RewardData stays
        // unchanged.
        if (!prop || PropEnumType(prop->PropEnum) != PropEnumType::DevelopingProps)
            reward.count *= GetReissueCount();
    }
    return rewards;
}

}
