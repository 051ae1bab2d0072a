/*
 * Picks the kinds of goods for a board. Of empties the last draw, collects the usable families in
 * a pooled list and lets Draw choose among them, strongest first and the rest by chance. The
 * result points to level entries owned by the families and to copies owned by mCopies, so it holds
 * until the next call and needs the families to stay alive.
 */
#include "game/Modules/UI/ElementDevelop/Service/GoodsDraw.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Factory/QelListPool.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"

#include <algorithm>

namespace Lumara {

namespace {

constexpr int KindsOfFamily = 5; // its own and four copies

using CandidatePool = Qel::QelListPool<QelElementDevelopData*>;

float PowerOf(QelElementDevelopData* series)
{
    return series->GetCurrLvByGameIconData()->Power;
}

}

GoodsDraw::GoodsDraw() = default;
GoodsDraw::~GoodsDraw() = default;

const GoodsDraw::Items& GoodsDraw::Of(const Families& families, int count, bool isMain)
{
    // The goods point into the copies, so both are emptied together and no pointer to a destroyed
    // copy remains.
    mGoods.clear();
    mCopies.clear();
    Candidates candidates = CandidatePool::Spawn();
    FindCandidates(candidates, families, count, isMain);
    if (!candidates.empty())
        Draw(candidates, count);
    CandidatePool::Despawn(std::move(candidates));
    if (Qel::QelGameEntryBase::QelConfig->IsGM())
        LogDraw(families, count);
    return mGoods;
}

// The strongest family comes first, then each of the others by chance. When everybody had a turn, the next one brings
// copies; the strongest begins it, too.
void GoodsDraw::Draw(Candidates& waiting, int count)
{
    // The loop below needs a goal it can reach: two families have 10 kinds, so a count of 12
    // becomes 10. Otherwise it would go on for ever once AddCopy had nothing to add.
    const int most = std::min(count, int(waiting.size()) * KindsOfFamily);
    const auto strongest = std::ranges::max_element(waiting, {}, PowerOf);
    // The reference stays good after the erase, because the family owns the entry and the list
    // held just a pointer to the family.
    const QelElementDevelopItemData& first = *(*strongest)->GetCurrLvByGameIconData();
    mGoods.push_back(&first);
    waiting.erase(strongest);
    Candidates drawn;
    bool isCopying = false;
    while (int(mGoods.size()) < most) {
        // The strongest isn't among the drawn ones, so it gets its copy here. With A strongest,
        // then B and C, five kinds may come as A, C, B, a copy of A, a copy of B.
        if (waiting.empty()) {
            waiting.swap(drawn);
            AddCopy(first);
            isCopying = true;
        }
        // AddCopy has already moved the draw on, and there is nothing to pick from an empty list.
        if (waiting.empty()) // there is only one family
            continue;
        const auto next = waiting.begin() + Qel::QelMath::RandomRange(int(waiting.size()));
        const QelElementDevelopItemData& item = *(*next)->GetCurrLvByGameIconData();
        if (isCopying)
            AddCopy(item);
        else
            mGoods.push_back(&item);
        drawn.push_back(*next);
        waiting.erase(next);
    }
}

// Challenges take any family. Ordinary levels take the strongest few, and more of them only when these and their copies
// don't suffice.
void GoodsDraw::FindCandidates(Candidates& value, const Families& families, int total, bool isMain)
{
    for (const auto& series : families) {
        if (series->IsUnlock() && series->GetCurrLvByGameIconData())
            value.push_back(series.get());
    }
    if (!isMain)
        return;
    // Strongest first, so that the resize below cuts off the weakest.
    std::ranges::sort(value, std::greater(), PowerOf);
    const int few = std::max(QelCommonService::Instance().GetIntCommonValue("ElementDevelop_Interval"), 0);
    // If few is 4, a total of 3 wants 3 families, 10 or 20 want 4, since these give up to 20
    // kinds, and 22 wants 4 + 2 = 6.
    const int wanted = few == 0 || total <= few ? std::max(total, 1) : few + std::max(total - KindsOfFamily * few, 0);
    // The smaller size is taken because growing the list would fill it with null pointers.
    value.resize(std::min(value.size(), std::size_t(wanted)));
}

// One more kind of the same family, unless there are all.
void GoodsDraw::AddCopy(const QelElementDevelopItemData& item)
{
    // The family's own kind has copy number 0, which isn't in this list, so it takes none of the
    // four places.
    std::vector<int> free = {1, 2, 3, 4};
    for (const QelElementDevelopItemData* other : mGoods) {
        if (other->ElementDevelopSeriesInfo == item.ElementDevelopSeriesInfo)
            std::erase(free, other->Copy);
    }
    if (free.empty())
        return;
    // Each copy has its own allocation, so the pointers in mGoods stay good when mCopies grows.
    auto& copy = mCopies.emplace_back(std::make_unique<QelElementDevelopItemData>(item));
    copy->QualityStarInfo = nullptr;
    copy->Copy = Qel::QelMath::AnyOf(free);
    mGoods.push_back(copy.get());
}

void GoodsDraw::LogDraw(const Families& families, int count) const
{
    for (const auto& series : families) {
        std::string copies;
        for (const QelElementDevelopItemData* item : mGoods) {
            if (item->ElementDevelopSeriesInfo == series->Info)
                copies += std::to_string(item->Copy) + ',';
        }
        // A family without goods in this draw writes no line. The copies read like "0,2," for its
        // own kind and the second copy.
        if (!copies.empty())
            Qel::QelDebug::LogD("GetElementDevelopDataList {0}::{1}::{2}", series->Info->Id(), copies, count);
    }
}

}
