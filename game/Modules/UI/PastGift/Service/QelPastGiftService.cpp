/*
 * Keeps which packs the player has bought, which is the offer of the day and which is looked at,
 * and takes part in their sale. InitData chooses the offer from TempPastGiftInfos, the list of
 * what is left that Selected and the views read too. SendBuy notes pack ids with the order; OnSold
 * reads them back, enters one as bought and queues it in mUnseen, from which OnSeen celebrates it.
 * CurrInfoId is stored, CurrSelectId is not. A new selection and each sale push PastSeriesChanged.
 */
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Photo/Service/SoldSeries.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelPastGiftService> sSeller{"PastGift", UIFormId::PastGiftForm};
const RegisteredFeature sFeature({.form = UIFormId::PastGiftForm, .isDue = [] {
                                      const QelPastGiftService& packs = QelPastGiftService::Instance();
                                      return !packs.IsBuyAll() &&
                                             (packs.IsAppStartCountAndOpen() || packs.CurrentSeriesGiftIsBuy());
                                  }});

const RegisteredFigures sFigures({
    {"PastBuyId", [](int id) { return int(QelPastGiftService::Instance().IsBuyBySeriesID(id)); }},
});

const std::vector<QelPastGiftInfo>& Rows()
{
    return QelGameEntryBase::DataTable->All<QelPastGiftInfo>();
}

// As statistics know him.
std::string Membership()
{
    // VipType is the index, so the names must keep the order of its values, as must the ids in
    // Item.
    static constexpr const char* names[] = {"none", "weekly", "monthly", "lifetime"};
    return names[QelVipService::Instance().VipType()];
}

}

// --- Another one each day

void QelPastGiftService::InitData()
{
    // Set before AnyBut is called, as TempPastGiftInfos goes by it.
    mIsFirstRun = mPastGiftData.IsNew();
    const bool isToday = !mIsFirstRun && QelTimeUtils::IsToday(mPastGiftData->RefreshTime);
    const int last = mPastGiftData->CurrInfoId;
    // The offer lasts for the day unless it has been bought. RefreshTime is compared above before
    // it is overwritten below: a count of 7 from yesterday becomes 1, a count of 2 from today
    // becomes 3.
    const int current = isToday && !IsBuy(last) ? last : AnyBut(last);
    mPastGiftData.Change([&](QelPastGiftData& data) {
        data.CurrInfoId = current;
        data.RefreshTime = QelTimeUtils::CurrentTimeMillis();
        data.AppStartCount = isToday ? data.AppStartCount + 1 : 1;
    });
    CurrSelectId = mIsFirstRun ? current : last; // statistics hear of a change only
    SetCurrSelectId(current);
}

// The same one only where no other is left.
int QelPastGiftService::AnyBut(int id) const
{
    Packs others = TempPastGiftInfos();
    // Compares addresses of rows, so GetInfo and Rows must lead to the same objects. An id without
    // a row gives null and removes nothing.
    std::erase(others, GetInfo(id));
    return others.empty() ? id : Qel::QelMath::AnyOf(others)->Id();
}

bool QelPastGiftService::IsAppStartCountAndOpen() const
{
    // More than the setting, not as many: with 2, the third start of the day is the first that
    // counts.
    return mPastGiftData->AppStartCount > QelCommonService::Instance().GetIntCommonValue("Pastgift_AppStart");
}

bool QelPastGiftService::CurrentSeriesGiftIsBuy()
{
    // Series that aren't marked as current don't matter, and a condition without an answer counts
    // as fulfilled, so neither holds the past ones back.
    return std::ranges::all_of(QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>(),
                               [](const QelPhotoSeriesInfo& series) {
                                   return !series.IsCurrentGift || QelCond::Answer(series.ShowCondtion).value_or(true);
                               });
}

// --- What is for sale

const QelPastGiftInfo* QelPastGiftService::GetInfo(int id)
{
    return QelGameEntryBase::DataTable->Find<QelPastGiftInfo>(id);
}

QelPastGiftService::Packs QelPastGiftService::TempPastGiftInfos() const
{
    Packs packs;
    for (const QelPastGiftInfo& row : Rows()) {
        // On the first run a pack whose condition has no answer yet is left out. On later runs
        // IsBuy alone decides.
        const bool isUnclear = mIsFirstRun && !QelCond::Answer(row.GiftCondtion);
        if (!isUnclear && !IsBuy(row.Id()))
            packs.push_back(&row);
    }
    return packs;
}

bool QelPastGiftService::IsBuy(int id) const
{
    if (std::ranges::count(mPastGiftData->PastBuyList, id) > 0)
        return true;
    // Beyond the list, the pack's own condition can tell that he has it. An id without a row, or a
    // pack without a condition, counts as not owned.
    const QelPastGiftInfo* pack = GetInfo(id);
    return pack && !pack->GiftCondtion.empty() && QelCond::Holds(pack->GiftCondtion, {UIFormId::PastGiftForm});
}

QelShopData* QelPastGiftService::Item(const QelPastGiftInfo& pack)
{
    const int ids[] = {pack.OrigShopId, pack.Vip7Shopid, pack.Vip30Shopid, pack.VipInfiniteShopid};
    return QelShopService::Instance().GetShopData(ids[QelVipService::Instance().VipType()]);
}

const QelPastGiftInfo* QelPastGiftService::Selected() const
{
    // CurrSelectId may name a pack that is no longer left; the first remaining one then stands in
    // for it.
    const Packs packs = TempPastGiftInfos();
    const auto selected = std::ranges::find(packs, GetInfo(CurrSelectId));
    return selected != packs.end() ? *selected : packs.empty() ? nullptr : packs.front();
}

void QelPastGiftService::SetCurrSelectId(int id)
{
    if (id == CurrSelectId)
        return;
    // Changed before the news goes out, as listeners ask Selected at once.
    CurrSelectId = id;
    QelAnalyticsService::Instance().SendPack_previous_enter(std::to_string(id), Membership());
    PastSeriesChanged.Push(this);
}

// --- Buying

void QelPastGiftService::SendBuy(int id)
{
    const QelPastGiftInfo* pack = GetInfo(id);
    // The item stays null for an unknown id, a pack he has or a price the shop doesn't know, and
    // then no payment starts.
    if (QelShopData* item = pack && !IsBuy(id) ? Item(*pack) : nullptr)
        QelShopService::Instance().ToPay(item, sSeller, Engine::ToJson(PacksAt(item->InfoId(), id)));
}

// Packs may share a price, and all four prices of a pack count, whatever the membership is now. If
// 3, 5 and 8 share one, meant = 5 gives 5, 3, 8, and meant = 0 gives them as in the table.
std::vector<int> QelPastGiftService::PacksAt(int shopId, int meant)
{
    std::vector<int> packs;
    if (meant > 0)
        packs.push_back(meant);
    for (const QelPastGiftInfo& pack : Rows()) {
        const int prices[] = {pack.OrigShopId, pack.Vip7Shopid, pack.Vip30Shopid, pack.VipInfiniteShopid};
        if (std::ranges::count(prices, shopId) > 0 && pack.Id() != meant)
            packs.push_back(pack.Id());
    }
    return packs;
}

std::string QelPastGiftService::Promise(const QelShopData& item) const
{
    return Engine::ToJson(PacksAt(item.InfoId()));
}

// The first that he doesn't have: who has paid twice for one, as the store was slow, has paid for another.
void QelPastGiftService::OnSold(const ShopOrder& order)
{
    // "[5,3,8]" is read as it stands; a plain "5" is put in front of the others at that price.
    const bool isList = order.promise.starts_with('['); // older games noted one alone
    const auto packs = isList ? order.Promised<std::vector<int>>() : PacksAt(order.shopId, order.Promised<int>());
    const auto isNew = [this](int pack) { return !IsBuy(pack); };
    const auto place = std::ranges::find_if(packs, isNew);
    // If he has them all, the first is taken again: it is celebrated once more, but the list below
    // gets no duplicate.
    const int id = place == packs.end() ? packs.at(0) : *place;
    mUnseen.push_back(id);
    mPastGiftData.Change([&](QelPastGiftData& data) {
        if (std::ranges::count(data.PastBuyList, id) == 0)
            data.PastBuyList.push_back(id);
    });
    // Taken after the sale was entered, so the pack just sold is no longer among them. If it was
    // the offer of the day, the first one left takes its place.
    const Packs left = TempPastGiftInfos();
    if (id == mPastGiftData->CurrInfoId && !left.empty())
        mPastGiftData.Change([&](QelPastGiftData& data) { data.CurrInfoId = left.front()->Id(); });
    // Has to follow the change of CurrInfoId, to which the selection moves. If nothing is left,
    // both ids are the same and nothing happens here.
    if (id == CurrSelectId)
        SetCurrSelectId(mPastGiftData->CurrInfoId);
    QelAnalyticsService::Instance().SendPack_previous_buy(std::to_string(id), Membership());
    SoldSeries::Open();
    PastSeriesChanged.Push(this);
}

void QelPastGiftService::OnSeen(const ShopOrder&)
{
    if (mUnseen.empty())
        return;
    // The oldest sale comes first, so several in a row are celebrated in the order in which they
    // were made.
    const int id = mUnseen.front();
    mUnseen.erase(mUnseen.begin());
    SoldSeries::Celebrate(id);
}

}
