/*
 * Counts goods by kind in the front and back rows of open shelves and picks groups of three from
 * these counts. FindEliminationTarget decides on a kind and on how many come from front, back and
 * hidden rows; HandleClearElimination then looks up that many goods and marks them. The two have
 * to follow each other for every group, since the counts alone don't keep a good from being taken
 * twice.
 */
#include "game/Modules/UI/Game/Base/EliminationSearch.h"

#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Base/ShuffledMap.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include <algorithm>
#include <functional>

namespace Lumara {

namespace {

void Count(const std::vector<int>& kinds, Engine::OrderedMap<int, int>& counts, bool takesNewKinds = true)
{
    for (const int kind : kinds) {
        if (SlotCode::IsGood(kind) && (takesNewKinds || counts.Has(kind)))
            ++counts[kind];
    }
}

}

EliminationSearch::EliminationSearch(const QelLevels& board, SearchOrder order)
    : mNeedsFront(order == SearchOrder::Room)
{
    for (const auto& [index, shelf] : board.Containers()) {
        if (shelf && !shelf->IsLock())
            mShelves.push_back(shelf);
    }
    // Shelves that take goods come first for two reasons: their kinds must be counted before the
    // others can add to them, and FindGoods then picks from them first, which frees a usable slot.
    if (mNeedsFront)
        std::stable_partition(mShelves.begin(), mShelves.end(), std::mem_fn(&QelBaseShelve::TakesGoods));
    for (const QelBaseShelve* shelf : mShelves) {
        // When room is needed, kind 4 once on a shelf that takes goods and twice on others counts
        // as 3; kind 5 only on others isn't counted.
        Count(shelf->FrontGoodDic_NoUsed(), mFront, !mNeedsFront || shelf->TakesGoods());
        Count(shelf->BackGoodDic_NoUsed(), mBack);
    }
    if (order == SearchOrder::Random) {
        mFront = GetShuffledMap(mFront);
        mBack = GetShuffledMap(mBack);
    }
}

QelElimination EliminationSearch::FindEliminationTarget(bool isClear)
{
    // The order counts before that of the kinds: what the player sees best goes first.
    static constexpr EliminationStrategy strategies[] = {{3, 0, 0}, {2, 1, 0}, {1, 2, 0}, {1, 1, 1}, {2, 0, 1},
                                                         {1, 0, 2}, {0, 3, 0}, {0, 2, 1}, {0, 1, 2}};
    if (mFront.IsEmpty())
        return {};
    for (const EliminationStrategy& strategy : strategies) {
        // Without hidden goods {3, 0, 0}, {2, 1, 0}, {1, 2, 0} and {0, 3, 0} remain.
        if ((strategy.hidden > 0 && !isClear) || (strategy.front == 0 && mNeedsFront))
            continue;
        for (const auto& [kind, count] : strategy.front > 0 ? mFront : mBack) {
            if (Fits(strategy, kind))
                return TakeOff(strategy, kind);
        }
    }
    return {};
}

bool EliminationSearch::Fits(const EliminationStrategy& strategy, int kind) const
{
    const int front = mFront.Get(kind), back = mBack.Get(kind);
    // The leading row must hold exactly the number wanted, or at least three: {2, 1, 0} takes a
    // kind with 2 in front and 1 or more behind, while 5 in front go to {3, 0, 0}, which leaves 2.
    const auto has = [](int count, int wanted) { return wanted == 3 ? count >= 3 : count == wanted; };
    if (strategy.front > 0 ? !has(front, strategy.front) : !has(back, strategy.back))
        return false;
    return back >= strategy.back && int(FindHidden(kind, strategy.hidden).size()) == strategy.hidden;
}

QelElimination EliminationSearch::TakeOff(const EliminationStrategy& strategy, int kind)
{
    if (strategy.front > 0)
        mFront[kind] -= strategy.front;
    if (strategy.back > 0)
        mBack[kind] -= strategy.back;
    QelElimination group{true, kind, strategy, {}};
    // Emptied at once, so that the next group can't find them; the pointers hold because no row is
    // added or removed in between.
    for (const HiddenSlot& slot : FindHidden(kind, strategy.hidden)) {
        *slot.code = SlotCode::Empty;
        group.targetsPostion.push_back({slot.shelf, slot.slot, kind, {}});
    }
    return group;
}

std::vector<EliminationSearch::HiddenSlot> EliminationSearch::FindHidden(int kind, int count) const
{
    std::vector<HiddenSlot> found;
    std::vector<BoxData>& boxes = QelGameService::Instance().goodsData;
    for (const QelBaseShelve* shelf : mShelves) {
        // Each stack is searched from its top, so what would come up soonest on that shelf goes
        // first.
        for (LevelLayerData& layer : boxes[std::size_t(shelf->Index())].layers) {
            for (std::size_t i = 0; i < layer.Value.size(); ++i) {
                if (int(found.size()) == count)
                    return found;
                if (SlotCode::Kind(layer.Value[i]) == kind)
                    found.push_back({shelf->Index(), int(i), &layer.Value[i]});
            }
        }
    }
    return found;
}

std::vector<QelGoods*> EliminationSearch::FindGoods(int kind, bool isBack, int count) const
{
    std::vector<QelGoods*> found;
    for (const QelBaseShelve* shelf : mShelves) {
        for (QelItem* piece : shelf->Pieces(isBack ? shelf->BackLayer() : shelf->FrontLayer())) {
            if (int(found.size()) < count && piece->Index() == kind && !piece->IsUsed())
                found.push_back(static_cast<QelGoods*>(piece));
        }
    }
    return found;
}

void EliminationSearch::HandleClearElimination(const QelElimination& group,
                                               std::vector<QelGoodPostion>& deleteList) const
{
    for (const bool isBack : {false, true}) {
        const int count = isBack ? group.eliminationType.back : group.eliminationType.front;
        for (QelGoods* good : FindGoods(group.targetKey, isBack, count)) {
            // The next FindGoods passes over it, though it still stands on the shelf.
            good->SetIsUsed(true);
            deleteList.push_back({good->Container()->Index(), good->Position(), group.targetKey, good});
        }
    }
    std::ranges::copy(group.targetsPostion, std::back_inserter(deleteList));
}

std::vector<QelGoods*> EliminationSearch::FindFrontGroupGoods() const
{
    for (const auto& [kind, count] : mFront) {
        // Five alike still give three, the first in shelf order.
        if (count >= 3)
            return FindGoods(kind, false, 3);
    }
    return {};
}

}
