/*
 * Offers starter packs one after another, going by the order of the table and a stored count of
 * how often each was shown. CheckIsUnlockAndInit starts a fresh record or picks up the stored one,
 * and until then mHasBegun keeps the offer closed. From there UpdataTimes, called through the time
 * manager, and the handler of ItemSold move on through Rotate, which sets the pack and its two
 * times. Pack and OnShelf read that record to say what is for sale right now.
 */
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelBeginnerGiftInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelBeginnerService> sSeller{"BeginnerGift", UIFormId::BeginnerGiftForm};
const RegisteredFeature sFeature({.form = UIFormId::BeginnerGiftForm,
                                  .isDue = [] { return QelBeginnerService::Instance().IsShowPop(); },
                                  .start = [] { QelBeginnerService::Instance(); },
                                  .onLevelUp = [] { QelBeginnerService::Instance().CheckIsUnlockAndInit(); }});

const std::vector<QelBeginnerGiftInfo>& Rows()
{
    return Qel::QelGameEntryBase::DataTable->All<QelBeginnerGiftInfo>();
}

}

void QelBeginnerService::InitData()
{
    // The times and the limit must be read before CheckIsUnlockAndInit, since Begin and Rotate
    // already count with them.
    const QelCommonService& common = QelCommonService::Instance();
    mPreviewTime = common.GetIntCommonValue("NoviceGift_PreviewEndTime") * Days::Hour;
    mOpenTime = common.GetIntCommonValue("NoviceGift_OpenSustainTime") * Days::Hour;
    mShowCount = common.GetIntCommonValue("NoviceGift_ShowCount");
    CheckIsUnlockAndInit();
    if (QelCommonTimeManager::Ins)
        QelCommonTimeManager::Ins->AddActionList({this, &QelBeginnerService::UpdataTimes});
    ItemSold.Add({this, &QelBeginnerService::AppBuyCheckBeginnerData});
}

int QelBeginnerService::GetShowCountIndex(int shopId)
{
    const auto row = std::ranges::find(Rows(), shopId, &QelBeginnerGiftInfo::ShopId);
    return row == Rows().end() ? -1 : int(row - Rows().begin());
}

// --- What is offered

const BeginnerData* QelBeginnerService::GetBeginnerData() const
{
    if (!mHasBegun)
        return nullptr;
    const BeginnerData& data = *mBeginnerData;
    // The index is -1 for an item without a row, so the stored id has to be in the table and the
    // list as long as the table; Begin and GoOn see to both.
    return data.mShowCountList[std::size_t(GetShowCountIndex(data.mShopId))] < mShowCount ? &data : nullptr;
}

bool QelBeginnerService::isActionTime() const
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    return mHasBegun && mBeginnerData->mPreviewEndTime < now && now <= mBeginnerData->mShowEndTime;
}

QelShopData* QelBeginnerService::Pack() const
{
    const BeginnerData* data = isActionTime() ? GetBeginnerData() : nullptr;
    QelShopData* item = data ? QelShopService::Instance().GetShopData(data->mShopId) : nullptr;
    return item && item->TodayIsBuy() ? item : nullptr;
}

OfferWindow QelBeginnerService::OnShelf(const QelShopData& item) const
{
    return &item == Pack() ? OfferWindow{mBeginnerData->mPreviewEndTime, mBeginnerData->mShowEndTime} : OfferWindow();
}

// --- From one to the next

void QelBeginnerService::CheckIsUnlockAndInit()
{
    if (mHasBegun || Rows().empty() ||
        !QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::BeginnerGiftForm))
        return;
    mBeginnerData.IsNew() ? Begin() : GoOn();
    // Set before UpdataTimes, which does nothing while it is false. A stored offer that ended
    // while the game was closed is thus replaced at once.
    mHasBegun = true;
    UpdataTimes();
    mMark.Refresh(isActionTime());
    ShelvesChanged.Push(this);
}

void QelBeginnerService::Begin()
{
    // mPreviewEndTime stays 0, so the first pack is on sale at once, without being wrapped first.
    mBeginnerData.Set(
        {Rows().front().ShopId, std::vector<int>(Rows().size()), QelCommonService::GetEntTime(mOpenTime)});
}

// The table may have changed since.
void QelBeginnerService::GoOn()
{
    mBeginnerData.Change([](BeginnerData& data) {
        // Counts belong to rows by position; rows added at the end start at 0.
        data.mShowCountList.resize(Rows().size());
        if (GetShowCountIndex(data.mShopId) < 0)
            data.mShopId = Rows().front().ShopId;
    });
}

void QelBeginnerService::UpdataTimes()
{
    if (!mHasBegun || mBeginnerData->mShowEndTime >= QelTimeUtils::CurrentTimeMillis())
        return;
    Rotate();
    ShelvesChanged.Push(this);
}

void QelBeginnerService::Rotate()
{
    mBeginnerData.Change([this](BeginnerData& data) {
        data.mShopId = CreatGiftShopId(data);
        data.mPreviewEndTime = QelCommonService::GetEntTime(mPreviewTime);
        // mOpenTime runs from the end of the preview: if that is at hour 24 and the sale lasts 48
        // hours, it closes at hour 72.
        data.mShowEndTime = data.mPreviewEndTime + mOpenTime;
    });
}

// Whoever has left one alone too often has seen enough of all of them.
int QelBeginnerService::CreatGiftShopId(BeginnerData& data) const
{
    constexpr int Enough = 3;
    int& shown = data.mShowCountList[std::size_t(GetShowCountIndex(data.mShopId))];
    // Capped before adding, so it ends at most one above the limit: with a limit of 2, both 2 and
    // a stored 9 become 3.
    shown = std::min(shown, mShowCount) + 1;
    if (shown > mShowCount)
        std::ranges::fill(data.mShowCountList, Enough);
    for (std::size_t i = 0; i < Rows().size(); ++i) {
        const QelShopData* item = QelShopService::Instance().GetShopData(Rows()[i].ShopId);
        if (item && item->TodayIsBuy() && data.mShowCountList[i] <= mShowCount)
            return item->InfoId();
    }
    // No row fits: the present id stays, which keeps the index lookups valid.
    return data.mShopId;
}

void QelBeginnerService::AppBuyCheckBeginnerData(const QelShopData* item)
{
    if (mHasBegun && item && !item->TodayIsBuy() && Sells(item->InfoId()))
        Rotate();
    ShelvesChanged.Push(this);
}

}
