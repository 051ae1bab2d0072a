#pragma once

#include "game/Modules/UI/Shop/Data/WheelDraw.h"
#include "game/Modules/UI/Shop/Data/WheelSector.h"

#include <optional>

namespace Lumara {

struct QelWheelData;

// The draws of one purchase at a wheel. They change the player's record, and give him nothing yet.
//
// So that nobody waits for ever, a wheel may promise a family of goods within so many draws; the promise is kept by the
// last family on the wheel, and once a family has come it counts anew from the next purchase on.
class WheelPool
{
public:
    WheelPool(const QelWheelTurnInfo& wheel, QelWheelData& record);

    std::optional<WheelDraw::Prize> Draw(); // none where the wheel has nothing to give

    // The families of a sector that the wheel hasn't given yet.
    static std::vector<int> FamiliesLeft(const WheelSector& sector, const QelWheelData& record);

private:
    void Fill(bool hasFamilies);
    WheelSector Choose();
    bool IsPromiseDue() const;
    QelRewardData Win(const WheelSector& sector, int propId);

    const QelWheelTurnInfo& mWheel;
    QelWheelData& mRecord;
    std::vector<WheelSector> mSectors;      // that can still be won
    std::optional<WheelSector> mGrandPrize; // none once a family has come
};

}
