#include "game/Modules/UI/Shop/Service/QelWheelService.h"

#include "game/Base/GameEntry.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/WheelKind.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/WheelPool.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Tables.h"

#include <algorithm>
#include <numeric>

namespace Lumara {

namespace {

constexpr int CountedWheel = 1; // in tasks, conditions and statistics

struct Draws
{
    int wheel = 0, count = 0;
    MEMBERS(Draws, wheel, count)
};

const RegisteredFeature sFeature({.form = UIFormId::ShopForm,
                                  .start = [] { QelWheelService::Instance().InitRedPoint(); }});

const RegisteredFigures sFigures({
    {"Pick_epic_count", [] { return QelWheelService::Instance().GetTotalCount(); }},
});

const RegisteredSeller<QelWheelService> sSeller{"Wheel", UIFormId::ShopForm};

}

void QelWheelService::InitData()
{
    mWheelDataList.Change([](Records& records) {
        for (const QelWheelTurnInfo& wheel : Infos()) {
            if (!Find(records, wheel.Id()))
                records.Add({wheel.Id(), 0, {}, 0});
        }
    });
    ItemChanged.Add({this, [this](QelShopData*) { CheckWheelFree(); }});
}

const std::vector<QelWheelTurnInfo>& QelWheelService::Infos()
{
    return Qel::QelGameEntryBase::DataTable->All<QelWheelTurnInfo>();
}

// --- What the player has done

const QelWheelData* QelWheelService::Find(const Records& records, int wheelId)
{
    const auto place = std::ranges::find(records, wheelId, &QelWheelData::Infoid);
    return place == records.end() ? nullptr : &*place;
}

const QelWheelData* QelWheelService::GetWheelDataByCount(int wheelId) const
{
    return Find(*mWheelDataList, wheelId);
}

int QelWheelService::GetTotalCount() const
{
    const QelWheelData* record = GetWheelDataByCount(CountedWheel);
    return record ? record->TotalCount : 0;
}

std::vector<int> QelWheelService::FamiliesLeft(const QelWheelTurnInfo& wheel) const
{
    std::vector<int> left;
    for (const WheelSector& sector : WheelSector::Of(wheel)) {
        const std::vector<int> more = WheelPool::FamiliesLeft(sector, *GetWheelDataByCount(wheel.Id()));
        left.insert(left.end(), more.begin(), more.end());
    }
    return left;
}

bool QelWheelService::CheckWheelFree() const
{
    const bool isFree = std::ranges::any_of(Infos(), [](const QelWheelTurnInfo& wheel) {
        const QelShopData* item = QelShopService::Instance().GetShopData(wheel.OnceShopId);
        return WheelKind(wheel.UI) == WheelKind::Free && item && item->ShopStorageData().ReceiveCount() <= 0;
    });
    QelRedPointService::Instance().SetRedPointCount(RedPointType::ShopWheelFreeRedPoint, isFree);
    return isFree;
}

const QelWheelTurnInfo* QelWheelService::SureWheel() const
{
    const auto wheel = std::ranges::find_if(Infos(), [](const QelWheelTurnInfo& row) { return row.GrandPrize > 0; });
    if (wheel == Infos().end())
        return nullptr;
    const int left = wheel->GrandPrize - GetWheelDataByCount(wheel->Id())->Count;
    return wheel->MaxCount >= left && !FamiliesLeft(*wheel).empty() ? &*wheel : nullptr;
}

// --- Draws

WheelDraw QelWheelService::CreatReward(int count, const QelWheelTurnInfo& wheel)
{
    WheelDraw draw{&wheel, {}};
    mWheelDataList.Change([&](Records& records) {
        QelWheelData& record = *std::ranges::find(records, wheel.Id(), &QelWheelData::Infoid);
        record.TotalCount += count;
        WheelPool pool(wheel, record);
        for (int i = 0; i < count; ++i) {
            if (const auto prize = pool.Draw())
                draw.prizes.push_back(*prize);
        }
    });
    Rewards::Add(draw.Rewards(), UIFormId::ShopForm);
    return draw;
}

const QelWheelTurnInfo* QelWheelService::WheelOf(int shopId)
{
    const auto wheel = std::ranges::find_if(
        Infos(), [&](const QelWheelTurnInfo& row) { return row.ManyShopId == shopId || row.OnceShopId == shopId; });
    return wheel == Infos().end() ? nullptr : &*wheel;
}

bool QelWheelService::Sells(int shopId) const
{
    return WheelOf(shopId);
}

std::string QelWheelService::Promise(const QelShopData& item) const
{
    const QelWheelTurnInfo* wheel = WheelOf(item.InfoId());
    if (!wheel)
        return {};
    const int count = wheel->ManyShopId == item.InfoId() ? wheel->MaxCount : wheel->MinCount;
    return Engine::ToJson(Draws{wheel->Id(), count});
}

void QelWheelService::OnSold(const ShopOrder& order)
{
    const auto draws = order.Promised<Draws>();
    const auto* wheel = Qel::QelGameEntryBase::DataTable->Find<QelWheelTurnInfo>(draws.wheel);
    if (!wheel)
        throw std::runtime_error("there is no wheel " + std::to_string(draws.wheel));
    if (draws.count <= 0)
        return;
    mDraw = CreatReward(draws.count, *wheel);
    Engine::Guarded("statistics", [&] { Count(*wheel, draws.count); }); // he has his prizes by now
}

void QelWheelService::Count(const QelWheelTurnInfo& wheel, int count) const
{
    QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Wheel_Amout, count);
    if (wheel.Id() == CountedWheel)
        GameEntry::Analytics->UserSetData("pick_epic_count", GetTotalCount(), true);
    const int all = std::accumulate(mWheelDataList->begin(), mWheelDataList->end(), 0,
                                    [](int sum, const QelWheelData& record) { return sum + record.TotalCount; });
    GameEntry::Analytics->UserSetData("pick_max", all, true);
}

void QelWheelService::OnSeen(const ShopOrder&)
{
    WheelDrawn.PushNow(this);
    Rewards::Show(TakeDraw().Rewards(), UIFormId::ShopForm);
}

}
