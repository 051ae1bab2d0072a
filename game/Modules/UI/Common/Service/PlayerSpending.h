#pragma once

#include "game/Modules/UI/Common/Data/QelPropCostData.h"

namespace Lumara {

// What the player has spent, in all and on this day, and on how many days the game was started.
class PlayerSpending
{
public:
    static constexpr const char* mPropCostStorageKey = "PropCostDataStorageKey";

    const QelPropCostData& PropCostData() const { return mPropCostData; }
    void SavePropData();

protected:
    void InitPropCostData();
    // Both reach the disk together with the player's record: what was spent and what is left must never disagree.
    void CountGold(float spent);
    void CountDiamonds(std::int64_t spent);

private:
    void RollDay();
    void KeepPropCost();

    QelPropCostData mPropCostData;
};

}
