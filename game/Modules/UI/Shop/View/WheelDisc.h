#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

class QelCommonPropAndAmount;
class QelWheelTurnInfo;

// The part of a lucky wheel that turns, with the prizes on it. At a turn of 0 the first sector lies under the pointer.
class WheelDisc : public Qel::WithChildren<Engine::Component>
{
public:
    // `next` is what it is about to give, and the player has already.
    void Show(const QelWheelTurnInfo& wheel, const QelRewardDataList& next = {});

    // In degrees: the middle of a sector lies under the pointer at as many times this.
    float SectorWidth() const { return 360 / float(mPrizes.size()); }
    QelCommonPropAndAmount* Prize(int sector) const { return mPrizes.at(std::size_t(sector)); }

    void OnCreated() override;

private:
    std::vector<QelCommonPropAndAmount*> mPrizes;
};

}
