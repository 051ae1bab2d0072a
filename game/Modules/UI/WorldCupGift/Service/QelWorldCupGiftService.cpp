/*
 * Sells one series of photographs in repeated time windows and remembers the end of the window and
 * the purchase in stored data. CheckUnlock is the one place that begins or withdraws an offer; it
 * is called at load, after a level, and by the views when time runs out. Changes to the stored
 * data are announced with SingleSeriesChanged after they are made.
 */
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Photo/Service/SoldSeries.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

namespace {

const RegisteredSeller<QelWorldCupGiftService> sSeller{"WorldCupGift", UIFormId::WorldCupGiftForm};
const RegisteredFeature sFeature({.form = UIFormId::WorldCupGiftForm,
                                  .isDue = [] { return QelWorldCupGiftService::Instance().IsForSale(); },
                                  .onLevelOver = [] { QelWorldCupGiftService::Instance().CheckUnlock(); }});

const RegisteredFigures sFigures({
    {"WorldCupIsBuy", [] { return int(QelWorldCupGiftService::Instance().IsBuy()); }},
});

}

void QelWorldCupGiftService::InitData()
{
    // Data that still counts as new gets no offer at load; its first one begins with a later
    // CheckUnlock, such as the one after a level.
    if (!mWorldCupGiftData.IsNew())
        CheckUnlock();
}

// --- The offer

int QelWorldCupGiftService::SeriesId()
{
    return QelCommonService::Instance().GetIntCommonValue("WorldCupBySeriesId");
}

QelShopData* QelWorldCupGiftService::Item()
{
    const int id = QelCommonService::Instance().GetIntCommonValue("WorldCup_ShopId");
    return QelShopService::Instance().GetShopData(id);
}

bool QelWorldCupGiftService::IsForSale() const
{
    // Neither the unlocking nor the time is looked at here; IsOffered adds that an end time is
    // set.
    return !IsBuy() && !QelPastGiftService::Instance().IsPastGift(SeriesId()) &&
           !SoldSeries::IsOwned(SeriesId(), UIFormId::WorldCupGiftForm);
}

void QelWorldCupGiftService::CheckUnlock()
{
    if (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::WorldCupGiftForm))
        return;
    // A past series gets -1, which IsOffered takes as no offer. A window that is still running
    // isn't touched, so calling this often doesn't prolong it.
    if (QelPastGiftService::Instance().IsPastGift(SeriesId()))
        SetEnd(-1);
    else if (OfferWindow{0, mWorldCupGiftData->EndTimes}.IsOver())
        SetEnd(OfferWindow::FromNow(QelCommonService::Instance().GetIntCommonValue("WorldCup_EndTime")).End);
}

void QelWorldCupGiftService::SetEnd(std::int64_t end)
{
    // An unchanged end causes neither a write nor news, so repeated calls for a past series stay
    // silent.
    if (end == mWorldCupGiftData->EndTimes)
        return;
    mWorldCupGiftData.Change([end](QelWorldCupGiftStorageData& data) { data.EndTimes = end; });
    SingleSeriesChanged.Push(this);
}

// --- Buying it

bool QelWorldCupGiftService::Sells(int shopId) const
{
    return shopId == QelCommonService::Instance().GetIntCommonValue("WorldCup_ShopId");
}

void QelWorldCupGiftService::OnSold(const ShopOrder&)
{
    // The purchase is recorded before the news goes out, so listeners that ask IsForSale already
    // get false.
    mWorldCupGiftData.Change([](QelWorldCupGiftStorageData& data) { data.IsBuy = true; });
    SoldSeries::Open();
    SingleSeriesChanged.Push(this);
}

void QelWorldCupGiftService::OnSeen(const ShopOrder& order)
{
    // The id comes from the order, where Promise put it, and not from the table, which may name
    // another series by now.
    SoldSeries::Celebrate(order.Promised<int>());
}

}
