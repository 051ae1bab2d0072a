/*
 * Draws prizes from a working list of the wheel's sectors and writes each draw into the player's
 * record as it goes. The constructor fills the list and notes the sector that keeps the promise;
 * Draw picks by weight, may swap in that sector, turns it into a reward and then drops what can't
 * be won again. Later draws of the same pool therefore see the wheel as the earlier ones left it.
 */
#include "game/Modules/UI/Shop/Service/WheelPool.h"

#include "framework/Util/QelMath.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Data/QelWheelData.h"

#include <algorithm>

using Qel::QelMath;

namespace Lumara {

WheelPool::WheelPool(const QelWheelTurnInfo& wheel, QelWheelData& record) : mWheel(wheel), mRecord(record)
{
    Fill(true);
    for (const WheelSector& sector : mSectors) {
        if (sector.IsFamily())
            mGrandPrize = sector;
    }
}

void WheelPool::Fill(bool hasFamilies)
{
    // Starts from the full wheel each time, so a refill also brings back the sectors that can be
    // won only once.
    mSectors = WheelSector::Of(mWheel);
    std::erase_if(mSectors, [&](const WheelSector& sector) {
        return sector.IsFamily() && (!hasFamilies || FamiliesLeft(sector, mRecord).empty());
    });
}

std::optional<WheelDraw::Prize> WheelPool::Draw()
{
    if (mSectors.empty())
        Fill(false); // all of them were won: better a second helper than nothing
    if (mSectors.empty())
        return {};
    WheelSector sector = Choose();
    // Counted before the promise is checked, so this draw is included: with GrandPrize 10 and a
    // Count of 9, this is the tenth draw and takes the promised sector.
    ++mRecord.Count;
    if (!sector.IsFamily() && IsPromiseDue())
        sector = *mGrandPrize;
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(sector.kind);
    std::optional<WheelDraw::Prize> prize;
    if (prop)
        prize = {sector.place, Win(sector, prop->Id())};
    // Later draws of this pool still raise Count, but without mGrandPrize none of them can fall
    // due.
    if (sector.IsFamily()) {
        mRecord.Count = 0;
        mGrandPrize.reset();
    }
    std::erase_if(mSectors, [&](const WheelSector& other) {
        const bool isWon = other.place == sector.place && sector.IsWonOnce();
        return isWon || (other.IsFamily() && FamiliesLeft(other, mRecord).empty());
    });
    return prize;
}

WheelSector WheelPool::Choose()
{
    // The list must not be empty here, which Draw has checked. A negative answer is taken as the
    // first sector.
    const int chosen = QelMath::WeightRandom(mSectors, [](const WheelSector& sector) { return sector.chance; });
    return mSectors[std::size_t(std::max(chosen, 0))];
}

bool WheelPool::IsPromiseDue() const
{
    return mGrandPrize && mWheel.GrandPrize != -1 && mRecord.Count >= mWheel.GrandPrize;
}

QelRewardData WheelPool::Win(const WheelSector& sector, int propId)
{
    if (!sector.IsFamily())
        return {propId, QelMath::RandomRange(sector.first, sector.end)};
    const std::vector<int> left = FamiliesLeft(sector, mRecord);
    const int family = QelMath::AnyOf(left);
    mRecord.Ids.Add(family);
    return {propId, 1, family};
}

// Some can be won elsewhere too, and a second time they would bring nothing.
std::vector<int> WheelPool::FamiliesLeft(const WheelSector& sector, const QelWheelData& record)
{
    std::vector<int> left;
    // The end is exclusive: 5 to 8 looks at 5, 6 and 7. A sector that isn't a family gives an
    // empty list.
    for (int family = sector.first; sector.IsFamily() && family < sector.end; ++family) {
        if (!record.Ids.Contains(family) && !QelElementDevelopService::Instance().GetGameIconStorageData(family))
            left.push_back(family);
    }
    return left;
}

}
