#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// Everything that a player can own or win. Rows of PropInfo say which kind a prop is.
enum class PropEnumType : int
{
    None = 0,
    Gold = 1,
    Diamond = 2,
    PiggyGold = 3,
    Level = 4,
    NoAds = 5,
    ClearItem = 10,
    MagicItem = 11,
    FreezeItem = 12,
    ShuffleItem = 13,
    RocketItem = 14,
    ClockItem = 15,
    Photo = 100,
    Power = 1000,
    DevelopingProps = 2000, // a family of elements
    SevenDaysScore = 3000,
    AdActivityScore = 4000,
    Ranking_Score = 5000,
};
ENUM_NAMES(PropEnumType, None, Gold, Diamond, PiggyGold, Level, NoAds, ClearItem, MagicItem, FreezeItem, ShuffleItem,
           RocketItem, ClockItem, Photo, Power, DevelopingProps, SevenDaysScore, AdActivityScore, Ranking_Score)

// The helpers below the board, as statistics count them: from 1 to 4, and 0 for everything else.
constexpr int HelperNumber(PropEnumType kind)
{
    const bool isHelper = kind >= PropEnumType::ClearItem && kind <= PropEnumType::ShuffleItem;
    return isHelper ? int(kind) - int(PropEnumType::ClearItem) + 1 : 0;
}

}
