/*
 * Keeps one offer for each row of the discount table: an item of the shop, the cheaper row it is
 * sold as, and the times between which that holds. Start draws the first offers and then listens
 * to the player's level and to the clock. UpdataTimes replaces offers that have ended,
 * AppBuyCheckDiscountData those that were bought. Both end in CreatDiscountData, which decides
 * whether an offer stays, passes its times on or makes way. The offers are stored in
 * mDiscountData, and the red point is worked out from them and a flag for each row.
 */
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelDiscountInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

std::string FlagKey(DiscountIdType type)
{
    const std::string_view name = Engine::NameOf(type);
    // Row 1 gives Discount_App_ShopDiscount; a row 7, which the enum doesn't name, gives
    // Discount_7. Renaming a value of the enum would lose its stored flag.
    return "Discount_" + (name.empty() ? std::to_string(int(type)) : std::string(name));
}

}

void QelDiscountService::Start()
{
    CheckIsUnlockAndInit();
    PropChanged.Add({this, [this](PropEnumType kind) {
                         // A new level may unlock further rows. Offers that already run aren't
                         // disturbed by this.
                         if (kind == PropEnumType::Level)
                             CheckIsUnlockAndInit();
                     }});
    if (QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelDiscountService::UpdataTimes});
}

void QelDiscountService::CheckIsUnlockAndInit()
{
    for (const QelDiscountInfo& row : QelGameEntryBase::DataTable->All<QelDiscountInfo>())
        CreatDiscountData(row.Id());
}

void QelDiscountService::UpdataTimes()
{
    const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis();
    // Each beginning is told once: with looks at 1000 and 2000, a pause that ends at 1500 is told
    // at the second look and not at the third. At the very first look the last one is 0, so
    // whatever runs by then is told.
    const std::int64_t last = std::exchange(mLastLook, now);
    std::vector<int> over; // drawing anew changes the map
    for (const auto& [id, discount] : *mDiscountData) {
        if (discount.mEndTime <= now)
            over.push_back(id);
        else if (last <= discount.mPreviewEndTime && discount.mPreviewEndTime < now)
            ItemChanged.Push(this, QelShopService::Instance().GetShopData(discount.mShopId)); // it begins
    }
    for (const int id : over)
        CreatDiscountData(id);
    // Even if nothing was drawn: an offer whose pause has just ended needs its mark now, and
    // nothing else would notice.
    RefreshRedPoint();
}

// --- What is for sale

const QelDiscountData* QelDiscountService::GetShopToDiscountData(int shopId) const
{
    for (const auto& [id, discount] : *mDiscountData) {
        if (discount.mShopId == shopId)
            return &discount;
    }
    return nullptr;
}

bool QelDiscountService::isActionTime(const QelDiscountData* discount)
{
    const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis();
    // The end of the pause doesn't belong to the offer, its own end does: with 1000 and 5000 it
    // runs from 1001 to 5000. A first offer has 0 as the end of its pause and so runs at once.
    return discount && discount->mPreviewEndTime < now && now <= discount->mEndTime;
}

void QelDiscountService::AppBuyCheckDiscountData(const QelShopData* data)
{
    const auto used = std::ranges::find_if(
        *mDiscountData, [data](const auto& entry) { return entry.second.mShopId == data->InfoId(); });
    if (used == mDiscountData->end())
        return;
    // Copied, as the map is changed below. The offer has to be marked as bought before the next
    // one is drawn, or CreatDiscountData would find it still running and leave it there.
    const int id = used->first;
    mDiscountData.Change([id](auto& discounts) { discounts[id].mIsBuy = true; });
    CreatDiscountData(id);
}

// --- Drawing the next one

void QelDiscountService::CreatDiscountData(int discountInfoId)
{
    const auto* row = QelGameEntryBase::DataTable->Find<QelDiscountInfo>(discountInfoId);
    // A locked row keeps whatever is stored for it.
    if (!row || !QelCommonUnlockService::Instance().IsUnlock(row->UnlockId))
        return;
    const std::vector<QelShopData*> candidates = Candidates(*row);
    // Asked before the old offer is looked at, so even a running one goes when nothing of its kind
    // can be offered any more.
    if (candidates.empty())
        return Remove(discountInfoId);
    // Points into the map, so it may only be used until the map is changed below.
    const QelDiscountData* last = GetDiscountData(discountInfoId);
    if (last && !QelShopService::Instance().GetShopData(last->mShopId))
        last = nullptr; // damaged, or of something that isn't sold any more: nobody has seen it run
    // What gets past here has no offer, or one that was bought, has ended or still waits.
    if (last && !last->mIsBuy && isActionTime(last))
        return;

    QelShopData* item = Qel::QelMath::AnyOf(candidates);
    QelDiscountData next;
    next.mUnLockId = row->UnlockId;
    next.mShopId = item->InfoId();
    // Never an empty list, because Candidates leaves out items without targets.
    next.mDiscountId = Qel::QelMath::AnyOf(TargetsOf(*item));
    next.mCreatTime = Qel::QelTimeUtils::CurrentTimeMillis();
    next.mDiscountInfoId = discountInfoId;
    // Still waiting: the item and its price are drawn anew, but the times stay.
    if (last && !last->mIsBuy && next.mCreatTime <= last->mPreviewEndTime) {
        next.mPreviewEndTime = last->mPreviewEndTime; // else it would never come to those who play every day
        next.mEndTime = last->mEndTime;
    } else {
        SetTimes(next, !last);
    }
    mDiscountData.Change([&](auto& discounts) { discounts[discountInfoId] = next; });
    // The flag is set even if the offer has to wait; InitRedPoint holds the mark back until it
    // runs.
    ShowRedPoint(DiscountIdType(discountInfoId), true);
    ItemChanged.Push(this, item);
}

std::vector<QelShopData*> QelDiscountService::Candidates(const QelDiscountInfo& row)
{
    std::vector<QelShopData*> candidates;
    for (const auto& item : QelShopService::Instance().mQelShopDataList) {
        // With IsOneDiscount an item qualifies however often it was bought, without it only while
        // its count of deliveries is 0.
        const bool isFresh = item->Info().IsOneDiscount || item->ShopStorageData().ReceiveCount() == 0;
        if (item->Info().CellType == row.ShopCellType && isFresh && !TargetsOf(*item).empty())
            candidates.push_back(item.get());
    }
    return candidates;
}

// Only those that exist: an item without a price couldn't be sold.
std::vector<int> QelDiscountService::TargetsOf(const QelShopData& item)
{
    std::vector<int> targets;
    for (const std::string& part : Engine::Split(item.Info().BelongTo, ',')) {
        // A part that is no number is looked up as 0: of "12,x,13" the shop is asked for 12, 0 and
        // 13, and those that it knows remain.
        const int id = Engine::ParseInt(part).value_or(0);
        if (QelShopService::Instance().GetShopData(id))
            targets.push_back(id);
    }
    return targets;
}

// The first one runs at once, the others after a pause. Both lengths count from the beginning of the day. Short ones
// may be over by now; they begin so many days later, instead of being drawn again every second.
void QelDiscountService::SetTimes(QelDiscountData& discount, bool isFirst)
{
    const auto length = [](const char* key) {
        const std::int64_t hours = QelCommonService::Instance().GetCommonValue(key).ToInt();
        // Hours become milliseconds. Anything below 1 counts as one hour, so no offer is without
        // length.
        return std::max<std::int64_t>(hours, 1) * Days::Hour;
    };
    const std::int64_t pause = isFirst ? 0 : length("DiscountGift_PreviewTime");
    const std::int64_t end = QelCommonService::GetEntTime(pause + length("DiscountGift_OpenStartTime"));
    const std::int64_t late = Qel::QelTimeUtils::CurrentTimeMillis() - end;
    // With a pause of 2 hours and a length of 3, an offer drawn at 10:00 would have ended at 5:00.
    // It is 5 hours late, which makes 0 + 1 days, so it runs tomorrow from 2:00 to 5:00. Being
    // late by exactly 0 also adds a day, so the end lies ahead.
    const std::int64_t days = late < 0 ? 0 : late / Days::Day + 1;
    discount.mEndTime = end + days * Days::Day;
    discount.mPreviewEndTime = isFirst ? 0 : QelCommonService::GetEntTime(pause) + days * Days::Day;
}

void QelDiscountService::Remove(int discountInfoId)
{
    const QelDiscountData* last = GetDiscountData(discountInfoId);
    if (!last)
        return;
    // Looked up before the removal, after which the old offer can't be read any more.
    QelShopData* item = QelShopService::Instance().GetShopData(last->mShopId);
    mDiscountData.Change([discountInfoId](auto& discounts) { discounts.Remove(discountInfoId); });
    ShowRedPoint(DiscountIdType(discountInfoId), false);
    ItemChanged.Push(this, item); // it has its own price again
    DiscountGone.Push(this);
}

// --- The red point

void QelDiscountService::ShowRedPoint(DiscountIdType type, bool isShow)
{
    QelGameEntryBase::Setting->SetBool(FlagKey(type), isShow);
    RefreshRedPoint();
}

bool QelDiscountService::InitRedPoint(DiscountIdType type) const
{
    const QelDiscountData* discount = GetDiscountData(int(type));
    return discount && !discount->mIsBuy && isActionTime(discount) &&
           QelGameEntryBase::Setting->GetBool(FlagKey(type), true);
}

void QelDiscountService::ShelvesSeen()
{
    for (const auto& [id, discount] : *mDiscountData) {
        // Only offers that run now lose their flag. One that still waits keeps it and gets its
        // mark when it begins.
        if (InitRedPoint(DiscountIdType(id)))
            ShowRedPoint(DiscountIdType(id), false);
    }
}

void QelDiscountService::RefreshRedPoint() const
{
    const bool isAny = std::ranges::any_of(
        *mDiscountData, [this](const auto& entry) { return InitRedPoint(DiscountIdType(entry.first)); });
    // As a count this is 1 or 0, however many offers are marked.
    QelRedPointService::Instance().SetRedPointCount(RedPointType::DiscountGift_ShopRedPoint, isAny);
}

}
