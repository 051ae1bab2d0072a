#pragma once

#include "engine/base/OrderedMap.h"
#include "game/Modules/UI/Game/Base/QelGoodPostion.h"

#include <vector>

namespace Lumara {

class QelBaseShelve;
class QelLevels;

// Finds three alike for props, rockets and hints: in the front rows if possible, else with the rows behind, at last
// with hidden ones. What stands under a padlock doesn't count.
class EliminationSearch
{
public:
    // Counts what stands on the board. Kinds are tried in its order, or in a random one.
    EliminationSearch(const QelLevels& board, bool isRandom);

    // Takes one group off the count, marks its goods as used and empties its hidden slots. False when there is none.
    bool TakeGroup(bool withHidden, std::vector<QelGoodPostion>& taken);

    // Three alike in front, or none; they stay as they are.
    std::vector<QelGoods*> FindFrontGroup() const;

private:
    using Counts = Engine::OrderedMap<int, int>;
    struct HiddenSlot
    {
        int shelf, slot;
        int* code;
    };
    // How many of the three stand in the front row, behind it, and hidden.
    struct Strategy
    {
        int front, back, hidden;
    };

    bool Fits(const Strategy& strategy, int kind) const;
    std::vector<HiddenSlot> FindHidden(int kind, int count) const;
    std::vector<QelGoods*> FindGoods(int kind, bool isBack, int count) const;
    void Take(const Strategy& strategy, int kind, std::vector<QelGoodPostion>& taken);

    std::vector<QelBaseShelve*> mShelves; // those that are open
    Counts mFront, mBack;
};

}
