/*
 * Keeps the state of one membership: the privileges it opens, when it was last bought and how long
 * it is paid for. The constructor reads what is stored and then lets the store's record correct
 * it. Purchases come in through AddReceiveCount and store records through Update, and both save
 * afterwards. The end of the paid time lives in mPaid, apart from the three numbers that SaveData
 * writes, so the two have to be changed together.
 */
#include "game/Modules/UI/VIP/Data/QelVipData.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Model/DataTable/QelPrivilegeInfo.h"
#include "game/Model/DataTable/QelVipInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/VIP/Data/VipType.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

QelVipData::QelVipData(const QelVipInfo& info)
    : mVipInfo(&info), mPaid(Engine::Format("QelVipPaidKey{0}", info.VipType))
{
    for (const QelPrivilegeInfo& row : QelGameEntryBase::DataTable->All<QelPrivilegeInfo>()) {
        // VipType counts from 1, the columns of the privilege table from 0.
        if (row.IsVipPrivilege && row.GetPrivilegeAt(info.VipType - 1) == 1)
            mPermission |= row.PrivilegeType;
    }
    // Loading has to come first, because Update compares the store's record with the stored times
    // and then saves.
    LoadData();
    // It may have renewed itself before anybody asked for memberships in this run.
    Update();
}

int QelVipData::InfoId() const
{
    return mVipInfo->Id();
}

QelShopData* QelVipData::AppShopData() const
{
    return QelShopService::Instance().GetShopData(mVipInfo->AppShopId);
}

// --- Since when, and until when

bool QelVipData::IsForLife() const
{
    return mVipInfo->VipTime < 0;
}

int QelVipData::UsualDays() const
{
    constexpr int days[] = {7, 30, -1};
    // The type is clamped before it becomes an index, so 0 counts as a week and anything above 3
    // as for ever.
    return days[std::clamp(mVipInfo->VipType, int(VipType_7Days), int(VipType_Lefttime)) - 1];
}

std::int64_t QelVipData::EndTime() const
{
    return IsForLife() ? INT64_MAX : mPaid->End();
}

bool QelVipData::IsValidity() const
{
    // A lifetime membership ends at INT64_MAX whether it was bought or not, so only the time of
    // purchase tells that somebody has it.
    return mLastBuyTime > 0 && QelTimeUtils::CurrentTimeMillis() <= EndTime();
}

void QelVipData::AddReceiveCount(int days)
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    // With three days left, a week more ends ten days from now. After a lapse it is counted from
    // now, and the gap isn't charged.
    mPaid.Change([&](RenewedTime& paid) { paid.Renew(std::max(paid.End(), now) + LengthOf(days)); });
    ++mReceiveCount;
    mLastBuyTime = now;
    SaveData();
}

void QelVipData::Update()
{
    const auto& known = GameEntry::Platform->ReCheckData();
    const auto record = known.find(mVipInfo->AppShopId);
    if (record == known.end())
        return;
    // Not every store says when; what was bought counts all the same.
    if (record->second.mPurchaseTime > 0)
        mLastBuyTime = GetStartTime(QelTimeUtils::FromCalendar(record->second.mPurchaseTime), mVipInfo->VipTime);
    else if (!IsValidity())
        mLastBuyTime = QelTimeUtils::CurrentTimeMillis();
    // The end only moves forward, so days added on top by AddReceiveCount survive a store record
    // that reaches less far.
    if (mPaid->End() < mLastBuyTime + Length())
        mPaid.Change([&](PaidTime& paid) { paid = PaidTime::Until(mLastBuyTime + Length()); });
    SaveData();
}

std::int64_t QelVipData::GetStartTime(std::int64_t startTime, int days)
{
    if (days <= 0)
        return startTime;
    const std::int64_t period = days * Days::Day;
    // The division drops the unfinished period: a weekly purchase made 17 days ago has two full
    // weeks behind it, so the current one began 14 days after the start, 3 days ago.
    return startTime + (QelTimeUtils::CurrentTimeMillis() - startTime) / period * period;
}

// --- On the disk: three numbers, as "1700000000000#0#1"

static std::string StorageKey(const QelVipInfo& info)
{
    return Engine::Format("QelVipKey{0}", info.VipType);
}

void QelVipData::LoadData()
{
    const std::string key = StorageKey(*mVipInfo);
    if (!QelGameEntryBase::Setting->HasSetting(key))
        QelGameEntryBase::Setting->SetString(key, "0#0#0"); // it reaches the disk with the next thing that does
    const std::vector<std::string> parts = Engine::Split(QelGameEntryBase::Setting->GetString(key), '#');
    // A text with fewer than three parts is left alone, and the numbers stay 0, as for a
    // membership never bought.
    if (parts.size() < 3)
        return;
    mLastBuyTime = Engine::ParseLong(parts[0]).value_or(0);
    mBuyCount = Engine::ParseInt(parts[1]).value_or(0);
    mReceiveCount = Engine::ParseInt(parts[2]).value_or(0);
    // An older game only wrote, if anything, what had been left of the one before, and the next one of what is for ever
    // an end before its beginning.
    const std::int64_t left = parts.size() > 3 ? Engine::ParseLong(parts[3]).value_or(0) : 0;
    const std::int64_t end = mLastBuyTime + LengthOf(UsualDays()) + left;
    // The end is rebuilt only when it lies before the purchase, so a sound record of paid time
    // isn't overwritten.
    if (mLastBuyTime > 0 && mPaid->End() < mLastBuyTime)
        mPaid.Change([end](PaidTime& paid) { paid = PaidTime::Until(end); });
}

void QelVipData::SaveData() const
{
    const std::string text = Engine::Format("{0}#{1}#{2}", mLastBuyTime, mBuyCount, mReceiveCount);
    QelGameEntryBase::Setting->SetString(StorageKey(*mVipInfo), text);
    QelGameEntryBase::Setting->Save();
}

// --- What it costs

std::string QelVipData::GetGoodsPriceStr() const
{
    const QelShopData* item = AppShopData();
    return item ? item->GetGoodsPriceByString() : "";
}

std::string QelVipData::GetRealDiscountPrice() const
{
    const QelShopData* item = AppShopData();
    return item ? item->RealDiscountPrice() : "";
}

std::string QelVipData::GetRealDiscount() const
{
    const QelShopData* item = AppShopData();
    const bool isCheaper = item && item->GetRealDiscount() > 0 && item->DiscountPriceAndOriginalPriceIsSame();
    // The discount is the part that remains to be paid: 49 gives "51%OFF".
    return isCheaper ? Engine::Format("{0}%OFF", 100 - item->GetRealDiscount()) : "";
}

}
