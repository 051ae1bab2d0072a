#pragma once

#include "engine/base/OrderedMap.h"
#include "game/Modules/UI/Game/Base/QelElimination.h"

namespace Lumara {

class QelBaseShelve;
class QelLevels;

// Finds three alike for props, rockets and hints: in the front rows if possible, else with the rows behind, at last
// with hidden ones. What stands under a padlock doesn't count.
class EliminationSearch
{
public:
    // Counts what stands on the board.
    EliminationSearch(const QelLevels& board, SearchOrder order);

    // Takes one group off the count and empties its hidden slots. `isClear` looks for these, too.
    QelElimination FindEliminationTarget(bool isClear);
    // Marks the goods of that group as used, and adds its three places to the list.
    void HandleClearElimination(const QelElimination& group, std::vector<QelGoodPostion>& deleteList) const;

    // Three alike in front, or none; they stay as they are.
    std::vector<QelGoods*> FindFrontGroupGoods() const;

private:
    using Counts = Engine::OrderedMap<int, int>;
    struct HiddenSlot
    {
        int shelf, slot;
        int* code;
    };

    bool Fits(const EliminationStrategy& strategy, int kind) const;
    QelElimination TakeOff(const EliminationStrategy& strategy, int kind);
    std::vector<HiddenSlot> FindHidden(int kind, int count) const;
    std::vector<QelGoods*> FindGoods(int kind, bool isBack, int count) const;

    std::vector<QelBaseShelve*> mShelves; // those that are open
    Counts mFront, mBack;
    bool mNeedsFront; // what stands behind frees no slot
};

}
