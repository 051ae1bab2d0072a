#pragma once

#include "game/Modules/UI/Common/Data/PropEnumType.h"

#include <vector>

namespace Lumara {

class QelWheelTurnInfo;

// What a sector of a wheel gives: from `first` up to, but not including, `end` of a prop, or one of the families of
// goods with these numbers.
struct WheelSector
{
    int place = 0; // on the wheel, from 0
    PropEnumType kind{};
    int first = 0, end = 0;
    int chance = 0; // as compared with the other sectors

    bool IsFamily() const { return kind == PropEnumType::DevelopingProps; }
    // Families and helpers come at most once in a purchase.
    bool IsWonOnce() const { return IsFamily() || HelperNumber(kind) > 0; }

    // Without those that designers left empty.
    static std::vector<WheelSector> Of(const QelWheelTurnInfo& wheel);
};

}
