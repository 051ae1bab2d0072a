/*
 * Looks after the days of a week and the photograph each one offers. ReadDays loads the table's
 * rows, and FillWeek needs them to give a stored week its slots and photographs; the lookups then
 * search the current week in mWeeks. SendRefreshPhoto swaps one photograph for another against
 * payment, changes the week through mWeeks.Change and tells listeners by DarePhotoChanged.
 */
#include "game/Modules/UI/DailyDare/Service/DareDays.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/DailyDare/Service/DareDraw.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

static const QelRewardData& PriceOfPhoto()
{
    // Static, so that the reference returned for an empty price stays valid.
    static const QelRewardData none;
    const int row = QelCommonService::Instance().GetIntCommonValue("DailyBattle_RefreshCostId");
    const QelRewardDataList& price = Rewards::Of(row);
    return price.empty() ? none : price.front();
}

void DareDays::ReadDays()
{
    // Adds to what is there, so a second call would double the days.
    for (const QelDailyDareInfo& row : QelGameEntryBase::DataTable->All<QelDailyDareInfo>())
        mDailyDareDatas.emplace_back(row);
}

void DareDays::FillWeek(Week& week) const
{
    for (int index = 0; index < int(mDailyDareDatas.size()); ++index) {
        // The index rises by one each time, so a single new slot is enough to reach it.
        if (index >= week.List.Count())
            week.List.Add({});
        Slot& slot = week.List[index];
        slot.Index = index;
        // A day that was won keeps its photograph's number even if the photograph can't be found;
        // other days get a new one. The draw sees the week with the earlier slots already filled.
        if (!slot.IsBattle && !PhotoOf(slot))
            slot.PhotoId = DareDraw::RandomPhotoDataID(week);
    }
}

const DareDays::Slot* DareDays::GetData(int index) const
{
    // The pointer leads into the stored list, so it shouldn't be kept across a change of the week.
    const auto slot = std::ranges::find(mWeeks->List, index, &Slot::Index);
    return slot == mWeeks->List.end() ? nullptr : &*slot;
}

const DareDays::Slot* DareDays::GetData(const QelPhotoData* photo) const
{
    const auto slot = std::ranges::find(mWeeks->List, photo ? photo->PhotoInfoId() : 0, &Slot::PhotoId);
    return slot == mWeeks->List.end() ? nullptr : &*slot;
}

// --- Photographs

QelPhotoData* DareDays::PhotoOf(const Slot& slot)
{
    return QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Daily, slot.PhotoId);
}

QelPhotoData* DareDays::PhotoOf(int index) const
{
    const Slot* slot = GetData(index);
    return slot ? PhotoOf(*slot) : nullptr;
}

void DareDays::LevelUpStarPreLoad() const
{
    if (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::DailyDareForm))
        return;
    for (const Slot& slot : mWeeks->List)
        QelPhotoService::Instance().PreLoadPhoto(PhotoOf(slot.Index), 0);
}

int DareDays::RefreshPrice() const
{
    // The pass halves the price, rounded down: 25 becomes 12. SendRefreshPhoto hands the same 2 or
    // 1 to Cost, and the two must agree.
    return PriceOfPhoto().count / (IsBuyPass() ? 2 : 1);
}

bool DareDays::IsRefreshNew() const
{
    return DareDraw::HasNewPhoto(*mWeeks);
}

void DareDays::SendRefreshPhoto(int index)
{
    const QelPhotoData* before = PhotoOf(index);
    // Both checks come before the first change, so an unknown day or too few diamonds leaves
    // everything as it was.
    if (!before || !QelShopService::Instance().CheckCost(RefreshPrice(), PropEnumType::Diamond))
        return;
    QelAnalyticsService::Instance().SendChallRefresh(before->EventName());
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    PriceOfPhoto().Cost(UIFormId::DailyDareForm, IsBuyPass() ? 2 : 1);
    mWeeks.Change([index](Week& week) {
        // Here the day is a position in the list, while PhotoOf searches by Slot::Index; FillWeek
        // keeps the two equal. The count of battles begins again with the new photograph.
        week.List[index].PhotoId = DareDraw::RandomPhotoDataID(week);
        week.BattleCount = 0;
    });
    constexpr int Soon = 10;
    // Asked again after the change, so this loads the new photograph and not the one in `before`.
    QelPhotoService::Instance().PreLoadPhoto(PhotoOf(index), Soon);
    DarePhotoChanged.Push(nullptr);
}

}
