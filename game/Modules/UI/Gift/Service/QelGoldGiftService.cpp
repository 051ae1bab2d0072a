/*
 * Keeps a single gold offer in a stored record and moves it from beginning to end. CheckPopUpForm
 * calls CreatGiftData, which first ends an offer whose time is over, then takes a table row that
 * suits the player, and the form opens if an offer runs. Purchase and expiry both end in
 * ShopBuyClearData, which empties the record. A GoldInfoId above 0 marks the record as in use.
 */
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"

#include "engine/base/Strings.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelGoldGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

static const RegisteredSeller<QelGoldGiftService> sSeller{"GoldGift", UIFormId::GoldGiftForm};

// One that ran out while the game was closed may come again: the player hasn't had all of it.
void QelGoldGiftService::InitData()
{
    // The end time is noted rather than now, so an offer that ran out yesterday doesn't use up
    // today.
    if (mGoldGiftData->GoldInfoId > 0 && !IsRunning())
        ShopBuyClearData(mGoldGiftData->EndTime, true);
}

bool QelGoldGiftService::IsRunning() const
{
    // The id must be checked too: ShopBuyClearData leaves EndTime alone, and after a purchase it
    // may still lie ahead.
    return mGoldGiftData->GoldInfoId > 0 && QelTimeUtils::CurrentTimeMillis() < mGoldGiftData->EndTime;
}

void QelGoldGiftService::CheckPopUpForm(bool isGuide, bool isEnd)
{
    if (!isGuide && !isEnd)
        return;
    CreatGiftData();
    if (IsRunning())
        UIExtension::OpenUIForm(UIFormId::GoldGiftForm);
}

// --- Beginning

void QelGoldGiftService::CreatGiftData()
{
    // Has to come first, or the new offer would overwrite the id of the old one before it is noted
    // as used.
    UpdataTimes();
    if (!IsCreat())
        return;
    const bool hasPaid = QelShopService::Instance().GetPaySuccessCount() > 0;
    const auto& rows = Qel::QelGameEntryBase::DataTable->All<QelGoldGiftInfo>();
    const auto row = std::ranges::find_if(rows, [&](const auto& info) { return Suits(info, hasPaid); });
    if (row == rows.end())
        return;
    mGoldGiftData.Change([&](QelGoldGiftData& gift) {
        gift.IsPopUp = true;
        gift.GoldInfoId = row->Id();
        gift.ShopId = hasPaid ? row->PayShopId : row->NoPayShopId;
        gift.StartTime = gift.DisappearTime = QelTimeUtils::CurrentTimeMillis();
        // Times is in seconds: 3600 gives 3,600,000 ms. It is widened before the multiplication so
        // that a long offer can't overflow an int.
        gift.EndTime = gift.StartTime + std::int64_t(row->Times) * 1000;
    });
    GoldGiftChanged.Push(this);
}

bool QelGoldGiftService::IsCreat() const
{
    Qel::QelDebug::LogD("IsCreat:{0}", mGoldGiftData->GoldInfoId);
    // The day on which the last offer ended counts: one that runs from 23:30 to 00:30 uses up the
    // second day.
    return !IsRunning() && !QelTimeUtils::IsToday(mGoldGiftData->DisappearTime);
}

bool QelGoldGiftService::Suits(const QelGoldGiftInfo& info, bool hasPaid) const
{
    const std::vector<int>& levels = hasPaid ? info.PayLevel : info.NoPayLevel;
    const int level = QelPlayerService::Instance().GetLevel();
    // Both ends belong to the range: {5, 10} suits levels 5 to 10. A row without exactly two
    // levels suits nobody.
    return levels.size() == 2 && level >= levels[0] && level <= levels[1] && !IsUsed(info.Id());
}

bool QelGoldGiftService::IsUsed(int infoId) const
{
    // Whole entries are compared, so 1 isn't found in "11,12,".
    return std::ranges::count(Engine::Split(mGoldGiftData->GoldInfoIdByStr, ','), std::to_string(infoId)) > 0;
}

// --- Ending

void QelGoldGiftService::UpdataTimes()
{
    if (mGoldGiftData->GoldInfoId > 0 && !IsRunning())
        ShopBuyClearData(mGoldGiftData->EndTime, false);
}

// By now the next one may run.
void QelGoldGiftService::OnSold(const ShopOrder& order)
{
    if (order.Promised<std::int64_t>() == mGoldGiftData->StartTime)
        ShopBuyClearData(QelTimeUtils::CurrentTimeMillis(), false);
}

void QelGoldGiftService::ShopBuyClearData(std::int64_t when, bool comesAgain)
{
    mGoldGiftData.Change([&](QelGoldGiftData& gift) {
        // Must be noted before the id is set to -1 below.
        if (!comesAgain)
            gift.GoldInfoIdByStr += std::to_string(gift.GoldInfoId) + ",";
        gift.DisappearTime = when;
        gift.GoldInfoId = -1;
        gift.ShopId = 0;
        gift.StartTime = 0;
        gift.IsPopUp = false;
    });
    GoldGiftChanged.Push(this);
}

}
