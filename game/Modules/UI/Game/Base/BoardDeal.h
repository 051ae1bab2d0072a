#pragma once

#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <vector>

namespace Lumara {

// The part that chance has in a level: which goods it shows, where they stand, which are disguised, and where the
// rockets and clocks of a win streak are found.
class BoardDeal
{
public:
    // Turns a level file as it was read into a board that can be played: kinds of goods become slot codes. `goods` are
    // the player's; the last one fills in for those that are missing.
    static void Begin(LevelConfig& level, const std::vector<int>& goods, int winStreak);

    // Deals the pieces of these rows out again, in pairs and triples as far as they go. Every row keeps its number of
    // pieces.
    static void DealAgain(const std::vector<LevelLayerData*>& rows);

    // These boxes swap all that stands in them.
    static void SwapStacks(std::vector<BoxData>& boxes, const std::vector<int>& which);
};

}
