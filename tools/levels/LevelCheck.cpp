/*
 * Collects sentences about the faults in a level's layout. Checker runs independent checks over
 * the shelves as they are configured, each adding to one shared list, and then builds a Board to
 * learn what happens before the first move. The checks look at counts, places and types without
 * playing, so a level with no faults may still be impossible to clear. A Checker is good for one
 * run, as Check moves the list out.
 */
#include "tools/levels/LevelCheck.h"

#include "engine/base/Format.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "tools/levels/Board.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

namespace Levels {

using Lumara::BoxData;
using Lumara::ContainerType;
using Lumara::LevelConfig;
using Lumara::LevelLayerData;

namespace {

// The board shows three shelves side by side and six one above the other. Travelling shelves jump back to the start of
// their loop where nobody sees it: a column needs one more than are in sight, a row two.
constexpr int PitchX = 10, PitchY = 8;
// Places are measured from the centre: three columns at -10, 0 and 10, six rows from -20 to 20 in
// steps of 8.
constexpr int LastX = PitchX, LastY = PitchY * 5 / 2;
constexpr std::size_t ColumnLoop = 7, RowLoop = 5;

class Checker
{
public:
    explicit Checker(const LevelConfig& level) : mLevel(level) {}

    std::vector<std::string> Check()
    {
        CheckThrees();
        CheckPlaces();
        CheckLoops();
        CheckTypes();
        CheckSwaps();
        CheckLocks();
        // The constructor settles the shelves, so Room and Merges describe the board that a player
        // meets first. It throws for a level that is too big, and then no list is returned.
        const Board board(mLevel);
        if (board.Room() == 0)
            Add("no slot is free");
        if (board.Merges() > 0)
            Add("some goods merge before anybody has touched them");
        return std::move(mFaults);
    }

private:
    void Add(std::string fault) { mFaults.push_back(std::move(fault)); }

    static void Count(const BoxData& box, std::map<int, int>& goods)
    {
        for (const LevelLayerData& layer : box.layers) {
            for (const int value : layer.Value) {
                if (value != Lumara::SlotCode::Empty)
                    ++goods[value];
            }
        }
    }

    void CheckThrees()
    {
        // Each kind starts at 0, so that one without any goods is reported too and not just
        // missing from the map.
        std::map<int, int> goods;
        for (int kind = 1; kind <= int(mLevel.RandomGoodsId.size()); ++kind)
            goods[kind] = 0;
        for (const BoxData& box : mLevel.BoxDatas)
            Count(box, goods);
        for (const auto& [kind, count] : goods) {
            if (count == 0 || count % 3 != 0)
                Add(Engine::Format("there are {0} goods of kind {1}", count, kind));
        }
    }

    void CheckPlaces()
    {
        const std::vector<BoxData>& boxes = mLevel.BoxDatas;
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            const BoxData& box = boxes[i];
            // A travelling shelf may start out of sight along its own way, but not across it.
            if ((std::abs(box.GridX) > LastX && !Lumara::MovesSideways(box.BoxType)) ||
                (std::abs(box.GridY) > LastY && !Lumara::MovesVertically(box.BoxType)))
                Add(Engine::Format("shelf {0} is out of sight", i));
            // Looking back at earlier shelves only takes each pair once and never compares a shelf
            // with itself.
            for (std::size_t j = 0; j < i; ++j) {
                if (Meet(boxes[j], box))
                    Add(Engine::Format("shelves {0} and {1} overlap", j, i));
            }
        }
    }

    // Sooner or later: what travels needs its whole column or row.
    static bool Meet(const BoxData& a, const BoxData& b)
    {
        // Shelves of one type keep their distance while they travel, so their places are compared
        // as they stand. Otherwise the direction of travel drops out: a column meets whatever is
        // less than 10 from it sideways, at any height.
        const bool together = a.BoxType == b.BoxType;
        const bool vertically = Lumara::MovesVertically(a.BoxType) || Lumara::MovesVertically(b.BoxType);
        const bool sideways = Lumara::MovesSideways(a.BoxType) || Lumara::MovesSideways(b.BoxType);
        return (std::abs(a.GridX - b.GridX) < PitchX || (sideways && !together)) &&
               (std::abs(a.GridY - b.GridY) < PitchY || (vertically && !together));
    }

    void CheckLoops()
    {
        // Shelves share a loop if they have the same type and the same coordinate across their
        // way. The set holds their places along it, sorted and without duplicates.
        std::map<std::pair<ContainerType, int>, std::set<int>> loops;
        for (const BoxData& box : mLevel.BoxDatas) {
            if (Lumara::MovesVertically(box.BoxType))
                loops[{box.BoxType, box.GridX}].insert(box.GridY);
            else if (Lumara::MovesSideways(box.BoxType))
                loops[{box.BoxType, box.GridY}].insert(box.GridX);
        }
        for (const auto& [group, places] : loops) {
            const bool isRow = Lumara::MovesSideways(group.first);
            // Seven shelves in a column span 8 * 6 = 48 and must reach from -24 to 24. A gap
            // pushes the ends further out. Uneven steps between the right ends bring two shelves
            // closer than one pitch, which CheckPlaces reports.
            const int length = (isRow ? PitchX : PitchY) * (int(places.size()) - 1);
            if (places.size() < (isRow ? RowLoop : ColumnLoop) || *places.begin() != -length / 2 ||
                *places.rbegin() != length / 2)
                Add(Engine::Format("the {0} of travelling shelves at {1} has gaps or is too short",
                                   isRow ? "row" : "column", group.second));
        }
    }

    void CheckTypes()
    {
        for (std::size_t i = 0; i < mLevel.BoxDatas.size(); ++i) {
            const BoxData& box = mLevel.BoxDatas[i];
            if (box.IsLocked() && !Lumara::HasLockOverlay(box.BoxType))
                Add(Engine::Format("nothing can open the lock of shelf {0}", i));
            if (Lumara::DropsAway(box.BoxType) && (!mLevel.IsDropLevel || box.layers.size() != 1))
                Add(Engine::Format("shelf {0} can't drop away: it needs a drop level and one row of goods", i));
        }
    }

    // Wherever the goods go, the level must stay the one that was solved.
    void CheckSwaps()
    {
        if (!mLevel.NeedRandomBoxData)
            return;
        // Single shelves pass even when locked or dropping away.
        const auto isPlain = [](const BoxData& box) {
            return Lumara::IsSingle(box.BoxType) || (!box.IsLocked() && !Lumara::DropsAway(box.BoxType));
        };
        if (!std::all_of(mLevel.BoxDatas.begin(), mLevel.BoxDatas.end(), isPlain))
            Add("shelves swap their goods although some are locked or drop away");
    }

    // Merges open one padlock after the other. What stands behind one can't help to open it.
    void CheckLocks()
    {
        const std::vector<BoxData>& boxes = mLevel.BoxDatas;
        std::map<int, int> goods;
        for (const BoxData& box : boxes) {
            if (!box.IsLocked())
                Count(box, goods);
        }
        // Padlocks open in the order of the shelves, as in Board::StepLock, so their numbers add
        // up: after one of 2, a padlock of 3 needs 5 merges in all.
        int needed = 0;
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            if (!boxes[i].IsLocked())
                continue;
            needed += boxes[i].ADLockNum;
            int merges = 0;
            // Leftovers of different kinds don't merge: 5 goods of one kind and 4 of another give
            // 2 merges, not 3.
            for (const auto& [kind, count] : goods)
                merges += count / 3;
            if (merges < needed)
                return Add(
                    Engine::Format("the padlock of shelf {0} stays closed, {1} merges short", i, needed - merges));
            // Once this shelf is open, its goods can help with the padlocks after it.
            Count(boxes[i], goods);
        }
    }

    const LevelConfig& mLevel;
    std::vector<std::string> mFaults;
};

}

std::vector<std::string> FaultsOf(const LevelConfig& level)
{
    return Checker(level).Check();
}

}
