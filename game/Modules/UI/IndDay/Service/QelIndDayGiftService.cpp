/*
 * Keeps a timed offer of photograph series: a window of sale, then a rest, then the next window.
 * The stored EndTimes and CdTimes carry this cycle, and no timer runs here; InitData and
 * EndTimesStr move it on through CheckUnlock. A purchase passes through Promise, which fixes the
 * series in the order, then OnSold, which records it, and OnSeen, which celebrates it.
 */
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

#include "framework/Util/QelString.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoGiftSeriesInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Photo/Data/QelSystemLanguagePic.h"
#include "game/Modules/UI/Photo/Service/SoldSeries.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelIndDayGiftService> sSeller{"IndDay", UIFormId::IndDayGiftForm};
// IsAllBuy is asked first because EndTimesStr can begin a new window, which shouldn't happen from
// here once nothing is left.
const RegisteredFeature sFeature({.form = UIFormId::IndDayGiftForm, .isDue = [] {
                                      QelIndDayGiftService& carousel = QelIndDayGiftService::Instance();
                                      return !carousel.IsAllBuy() && !carousel.EndTimesStr().empty();
                                  }});

const RegisteredFigures sFigures({
    {"IndDayBuyId", [](int id) { return int(QelIndDayGiftService::Instance().IsBuySeriesId(id)); }},
});

}

void QelIndDayGiftService::InitData()
{
    // A new record is left alone here; its first window begins with a later call of EndTimesStr or
    // CheckUnlock.
    if (!mIndDayGiftData.IsNew())
        CheckUnlock();
}

// --- What is offered

const QelIndDayGiftService::Series& QelIndDayGiftService::Rows()
{
    return QelPhotoService::Instance().GetGiftListInfo(GiftSeriesEnum::IndDayGift);
}

// Several may cost the same. The player means the one in the middle, unless he has it.
int QelIndDayGiftService::SeriesAt(int shopId) const
{
    // A copy, since Rows hands out a shared list that must keep its other rows.
    Series here = Rows();
    std::erase_if(here, [shopId](const QelPhotoGiftSeriesInfo* row) { return row->ShopId != shopId; });
    // The lowest rank wins, and the first row among equals. If 11 is in the middle but bought and
    // 12 costs the same, they rank 2 and 1, so 12 is meant. A bought one comes back only when all
    // at that price are bought.
    const auto meant = std::ranges::min_element(here, {}, [this](const QelPhotoGiftSeriesInfo* row) {
        return IsBuySeriesId(row->Id()) ? 2 : row->Id() == mInTheMiddle ? 0 : 1;
    });
    return meant == here.end() ? 0 : (*meant)->Id();
}

QelIndDayGiftService::Series QelIndDayGiftService::ListPhotoGiftSeriesInfo() const
{
    Series offered = Rows();
    std::erase_if(offered, [this](const QelPhotoGiftSeriesInfo* row) {
        return IsBuySeriesId(row->Id()) || QelPastGiftService::Instance().IsPastGift(row->Id()) ||
               SoldSeries::IsOwned(row->Id(), UIFormId::IndDayGiftForm);
    });
    const bool isWestern = QelCommonService::InitLanguagePicTag() == QelSystemLanguagePic::EuropeAmerica;
    // Highest sort value first; rows with equal values keep the table's order.
    std::ranges::stable_sort(offered, std::greater(),
                             isWestern ? &QelPhotoGiftSeriesInfo::EAActivitySort
                                       : &QelPhotoGiftSeriesInfo::JKActivitySort);
    return offered;
}

// --- When

std::string QelIndDayGiftService::EndTimesStr()
{
    // In milliseconds. EndTimes starts at -1, so a new record counts as run out.
    const std::int64_t left = mIndDayGiftData->EndTimes - QelTimeUtils::CurrentTimeMillis();
    if (left > 0)
        return Qel::QelString::GetHourAndMinAndSec(left / 1000);
    CheckUnlock();
    return {};
}

void QelIndDayGiftService::CheckUnlock()
{
    // Treats everything up to CdTimes as one window, so no new offer begins during the sale or the
    // rest.
    if (!OfferWindow{0, mIndDayGiftData->CdTimes}.IsOver() ||
        !QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::IndDayGiftForm))
        return;
    const QelCommonService& common = QelCommonService::Instance();
    const std::int64_t end = OfferWindow::FromNow(common.GetIntCommonValue("Qel_IndDayGift_EndTime")).End;
    // Given in hours and counted from the end of the sale, not from now: 24 puts CdTimes a day
    // after EndTimes.
    const std::int64_t rest = common.GetIntCommonValue("Qel_IndDayGift_CDTime") * Days::Hour;
    mIndDayGiftData.Change([&](QelIndDayGiftData& offer) {
        offer.EndTimes = end;
        offer.CdTimes = end + rest;
    });
}

// --- Buying one

std::string QelIndDayGiftService::Promise(const QelShopData& item) const
{
    const int id = SeriesAt(item.InfoId());
    return id > 0 ? Engine::ToJson(id) : "";
}

// By now the table may offer others.
void QelIndDayGiftService::OnSold(const ShopOrder& order)
{
    SetIsBuy(order.Promised<int>());
}

void QelIndDayGiftService::SetIsBuy(int id)
{
    // Skips an order without a series, and one that is already recorded, so it is neither stored
    // nor reported twice.
    if (id <= 0 || IsBuySeriesId(id))
        return;
    // Stored before the news goes out, so that listeners who ask IsBuySeriesId get the new answer.
    mIndDayGiftData.Change([id](QelIndDayGiftData& offer) { offer.IsBuySeriesId.Add(id); });
    QelAnalyticsService::Instance().Sendpack_featured_buy(std::to_string(id));
    SoldSeries::Open();
    CarouselChanged.Push(this);
}

void QelIndDayGiftService::OnSeen(const ShopOrder& order)
{
    SoldSeries::Celebrate(order.Promised<int>());
}

}
