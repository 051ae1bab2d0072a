#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPastGiftInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/Service/SoldSeries.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelPastGiftService> sSeller;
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
    return GameEntry::DataTable->All<QelPastGiftInfo>();
}

// As statistics know him.
std::string Membership()
{
    static constexpr const char* names[] = {"none", "weekly", "monthly", "lifetime"};
    return names[QelVipService::Instance().VipType()];
}

}

// --- Another one each day

void QelPastGiftService::InitData()
{
    const bool isNew = mPastGiftData.IsNew();
    const bool isToday = !isNew && QelTimeUtils::IsToday(mPastGiftData->RefreshTime);
    const int last = mPastGiftData->CurrInfoId;
    const int current = isToday && !IsBuy(last) ? last : AnyBut(last);
    mPastGiftData.Change([&](QelPastGiftData& data) {
        data.CurrInfoId = current;
        data.RefreshTime = QelTimeUtils::CurrentTimeMillis();
        data.AppStartCount = isToday ? data.AppStartCount + 1 : 1;
    });
    CurrSelectId = isNew ? current : last; // statistics hear of a change only
    SetCurrSelectId(current);
}

// The same one only where no other is left.
int QelPastGiftService::AnyBut(int id) const
{
    Packs others = TempPastGiftInfos();
    std::erase(others, GetInfo(id));
    return others.empty() ? id : Qel::QelMath::AnyOf(others)->Id();
}

bool QelPastGiftService::IsAppStartCountAndOpen() const
{
    return mPastGiftData->AppStartCount > QelCommonService::Instance().GetIntCommonValue("Pastgift_AppStart");
}

bool QelPastGiftService::CurrentSeriesGiftIsBuy()
{
    return std::ranges::all_of(GameEntry::DataTable->All<QelPhotoSeriesInfo>(), [](const QelPhotoSeriesInfo& series) {
        return !series.IsCurrentGift || QelCond::Holds(series.ShowCondtion, {UIFormId::PastGiftForm}, true);
    });
}

// --- What is for sale

const QelPastGiftInfo* QelPastGiftService::GetInfo(int id)
{
    return GameEntry::DataTable->Find<QelPastGiftInfo>(id);
}

QelPastGiftService::Packs QelPastGiftService::TempPastGiftInfos() const
{
    Packs packs;
    for (const QelPastGiftInfo& row : Rows()) {
        if (!IsBuy(row.Id()))
            packs.push_back(&row);
    }
    return packs;
}

bool QelPastGiftService::IsBuy(int id) const
{
    if (std::ranges::count(mPastGiftData->PastBuyList, id) > 0)
        return true;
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
    const Packs packs = TempPastGiftInfos();
    const auto selected = std::ranges::find(packs, GetInfo(CurrSelectId));
    return selected != packs.end() ? *selected : packs.empty() ? nullptr : packs.front();
}

void QelPastGiftService::SetCurrSelectId(int id)
{
    if (id == CurrSelectId)
        return;
    CurrSelectId = id;
    QelAnalyticsService::Instance().SendPack_previous_enter(std::to_string(id), Membership());
    PastSeriesChanged.Push(this);
}

// --- Buying

void QelPastGiftService::SendBuy(int id)
{
    const QelPastGiftInfo* pack = GetInfo(id);
    QelShopData* item = pack && !IsBuy(id) ? Item(*pack) : nullptr;
    if (!item)
        return;
    mSoldAs.Note(*item, id);
    QelShopService::Instance().ToPay(item, UIFormId::PastGiftForm);
}

// On a new phone nothing is noted.
int QelPastGiftService::PackOf(int shopId) const
{
    if (const int* noted = mSoldAs.Find(shopId))
        return *noted;
    const auto row = std::ranges::find_if(Rows(), [shopId](const QelPastGiftInfo& pack) {
        return shopId == pack.OrigShopId || shopId == pack.Vip7Shopid || shopId == pack.Vip30Shopid ||
               shopId == pack.VipInfiniteShopid;
    });
    return row == Rows().end() ? 0 : row->Id();
}

void QelPastGiftService::OnSold(QelShopData& item)
{
    const int id = PackOf(item.InfoId());
    mPastGiftData.Change([&](QelPastGiftData& data) {
        if (std::ranges::count(data.PastBuyList, id) == 0)
            data.PastBuyList.push_back(id);
    });
    const Packs left = TempPastGiftInfos();
    if (id == mPastGiftData->CurrInfoId && !left.empty())
        mPastGiftData.Change([&](QelPastGiftData& data) { data.CurrInfoId = left.front()->Id(); });
    if (id == CurrSelectId)
        SetCurrSelectId(mPastGiftData->CurrInfoId);
    QelAnalyticsService::Instance().SendPack_previous_buy(std::to_string(id), Membership());
    QelPhotoService::Instance().CheckHomeShowData();
    PastSeriesChanged.Push(this);
}

void QelPastGiftService::OnSeen(QelShopData& item)
{
    SoldSeries::Celebrate(PackOf(item.InfoId()));
}

}
