/*
 * Runs a timed offer that is sold through the shop. CheckUnlock opens a window by storing its end,
 * IsOffered tells whether there is something to offer, and Item picks the product by the player's
 * membership. A purchase comes back through OnSold or as a store record; both end in Take, which
 * grants the membership where it is due, stores that the offer was taken and tells the listeners.
 * InitData has to run first, as it reads the shop ids that the rest compares with.
 */
#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"

#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/Service/SoldSeries.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

namespace Lumara {

namespace {

const RegisteredSeller<QelVIPPulsService> sSeller{"VIPPlus", UIFormId::VIPPulsForm};

// Players without a membership see the offer of an ordinary one first.
const RegisteredFeature sFeature({.form = UIFormId::VIPPulsForm,
                                  .isDue =
                                      [] {
                                          return QelVIPPulsService::Instance().IsOffered() &&
                                                 (QelVipService::Instance().IsVip() ||
                                                  !QelCommonUnlockService::Instance().MayIntroduce(
                                                      UIFormId::VipPopForm));
                                      },
                                  .start =
                                      [] {
                                          QelVIPPulsService::Instance().ReCheckPay();
                                          QelVIPPulsService::Instance().CheckUnlock();
                                      },
                                  .onLevelUp = [] { QelVIPPulsService::Instance().CheckUnlock(); }});

const RegisteredFigures sFigures({
    {"VipPlusCount", [] { return int(QelVIPPulsService::Instance().IsBuyVipPlus()); }},
});

// Promise writes this into the order, and OnSold and OnSeen read it back. So they go by what was
// promised, even if the membership or the series in the table has changed since.
struct PackForLife
{
    bool isMembership = false; // or else helpers
    int series = 0;
    MEMBERS(PackForLife, isMembership, series)
};

bool IsForLife()
{
    return QelVipService::Instance().VipType() == VipType_Lefttime;
}

}

void QelVIPPulsService::InitData()
{
    const QelCommonService& common = QelCommonService::Instance();
    mVipShopId = common.GetIntCommonValue("VipPlusVipShopId");
    mPropShopId = common.GetIntCommonValue("VipPlusPropShopId");
    GameEntry::Platform->OnUpdatePayCallBack.Add(this, &QelVIPPulsService::OnStoreRecord);
}

// --- The offer

// Whoever has the photographs already would pay for them again: the club sells him the membership alone.
bool QelVIPPulsService::IsOffered() const
{
    // Owning the series rules the offer out only for players without membership for life. An
    // unknown series never does.
    const bool isNew = IsForLife() || !Series() || !SoldSeries::IsOwned(Series()->Id(), UIFormId::VIPPulsForm);
    // EndTimes is -1 until CheckUnlock has opened the first window, so nothing is offered before
    // that.
    return isNew && !IsBuyVipPlus() && mVipPlusData->EndTimes > 0;
}

QelShopData* QelVIPPulsService::Item() const
{
    return QelShopService::Instance().GetShopData(IsForLife() ? mPropShopId : mVipShopId);
}

const QelPhotoSeriesInfo* QelVIPPulsService::Series() const
{
    const int id = QelCommonService::Instance().GetIntCommonValue("VipPlusBySeriesId");
    return QelPhotoService::Instance().GetSeriesInfo(id);
}

void QelVIPPulsService::CheckUnlock()
{
    // Does nothing while the feature is locked or a window still runs. That makes repeated calls
    // harmless: they can't push back an end that is already counting down.
    if (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::VIPPulsForm) ||
        !OfferWindow{0, EndTimes()}.IsOver())
        return;
    const int hours = QelCommonService::Instance().GetIntCommonValue("VIPPuls_EndTime");
    mVipPlusData.Change([&](QelVIPPulsStorageData& data) { data.EndTimes = OfferWindow::FromNow(hours).End; });
}

// --- Taking it

bool QelVIPPulsService::Sells(int shopId) const
{
    return shopId == mVipShopId || shopId == mPropShopId;
}

std::string QelVIPPulsService::Promise(const QelShopData& item) const
{
    // Series 0 stands for none.
    return Engine::ToJson(PackForLife{item.InfoId() == mVipShopId, Series() ? Series()->Id() : 0});
}

void QelVIPPulsService::OnSold(const ShopOrder& order)
{
    Take(order.Promised<PackForLife>().isMembership);
}

// The photographs that come with it are shown last.
void QelVIPPulsService::OnSeen(const ShopOrder& order)
{
    SoldSeries::Celebrate(order.Promised<PackForLife>().series);
}

// On a new phone the store is the only one who knows.
void QelVIPPulsService::ReCheckPay()
{
    const auto& known = GameEntry::Platform->ReCheckData();
    // Only the membership is looked up; the pack for members for life isn't taken over from the
    // store.
    if (const auto record = known.find(mVipShopId); record != known.end())
        OnStoreRecord(record->second);
}

void QelVIPPulsService::OnStoreRecord(const Qel::QelPayData& record)
{
    // A record may arrive after OnSold has done the work, or more than once. The stored flag keeps
    // it from being taken again.
    if (record.mPayId == mVipShopId && !IsBuyVipPlus())
        Take(true);
}

void QelVIPPulsService::Take(bool isMembership)
{
    // Who has become a member for life in the meantime isn't granted it a second time, but the
    // offer still counts as taken.
    if (isMembership && !IsForLife())
        QelVipService::Instance().PayVipSuccess(VipType_Lefttime);
    SetIsBuyVipPlus(true);
}

void QelVIPPulsService::SetIsBuyVipPlus(bool isBought)
{
    // Stored before the news goes out, so that listeners who ask IsBuyVipPlus or IsOffered get the
    // new answer.
    mVipPlusData.Change([isBought](QelVIPPulsStorageData& data) { data.IsBuyVipPlus = isBought; });
    SoldSeries::Open();
    LifetimeOfferChanged.Push(this);
}

}
