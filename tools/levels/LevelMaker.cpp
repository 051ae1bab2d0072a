/*
 * Turns a plan into a playable level. Dealer first places the shelves as drawn, then fills them
 * either from letters laid out by hand or by chance. Dealing by chance fixes how many goods each
 * row holds, lists those slots from the front to the back and pours in a sequence of goods in the
 * order they should merge. It works through pointers into the shelves, so no shelf or row may be
 * added once they are taken. MakeLevel finally works out a time limit if the plan gives none.
 */
#include "tools/levels/LevelMaker.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "tools/levels/Pace.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace Levels {

using Lumara::BoxData;
using Lumara::ContainerType;
using Lumara::LevelConfig;
using Lumara::LevelLayerData;
namespace SlotCode = Lumara::SlotCode;

namespace {

// Grid units between neighbouring shelves.
constexpr int PitchX = 10;
constexpr int PitchY = 8;
constexpr int AnyAdvertisement = 1;

constexpr char EmptyShelf = 'e';
constexpr char LockedShelf = 'L';

ContainerType TypeOf(char sign)
{
    // Both signs stand for ordinary shelves. What sets them apart, no goods or a padlock, is dealt
    // with in AddShelves and SortShelves.
    if (sign == EmptyShelf || sign == LockedShelf)
        return ContainerType::NORMAL;
    for (const Lumara::ShelfKind& kind : Lumara::ShelfKinds) {
        if (kind.sign == sign)
            return kind.type;
    }
    throw std::runtime_error(Engine::Format("no shelf is drawn as \"{0}\"", std::string(1, sign)));
}

// Deals the goods of one level.
class Dealer
{
public:
    // The plan is kept by reference and must outlive the dealer. Seeding here, before anything is
    // drawn by chance, makes equal seeds give equal boards.
    explicit Dealer(const LevelPlan& plan) : mPlan(plan) { Engine::SeedRandom(std::uint64_t(plan.seed)); }

    LevelConfig Deal()
    {
        AddShelves();
        mLevel.LimitTime = mPlan.time;
        mLevel.BoxMoveSpeed = mPlan.speed;
        mLevel.NeedRandomBoxData = mPlan.swaps;
        mLevel.WenHaoWenHaoPerLayer = mPlan.disguised;
        mLevel.RandomGoodsId.resize(std::size_t(mPlan.kinds));
        // Kinds are numbered 1, 2, 3 and so on, which are also the values that goods have in the
        // slots.
        std::iota(mLevel.RandomGoodsId.begin(), mLevel.RandomGoodsId.end(), 1);
        if (mPlan.goods.empty())
            DealByChance();
        else
            LayOut();
        return std::move(mLevel);
    }

private:
    void AddShelves()
    {
        const int rows = int(mPlan.board.size());
        std::size_t locks = 0;
        for (int row = 0; row < rows; ++row) {
            const std::string& signs = mPlan.board[std::size_t(row)];
            for (std::size_t i = 0; i < signs.size(); ++i) {
                // A dot takes up a place in the row, so the shelves after it move on, but it adds
                // no shelf.
                if (signs[i] == '.')
                    continue;
                BoxData box;
                box.BoxType = TypeOf(signs[i]);
                // Each row is centred by itself: three signs give -10, 0 and 10, two give -5 and
                // 5. Heights work the same way with the top row highest, so six rows run from 20
                // down to -20.
                box.GridX = PitchX / 2 * (2 * int(i) - int(signs.size()) + 1);
                box.GridY = PitchY / 2 * (rows - 1 - 2 * row);
                if (signs[i] == LockedShelf && locks < mPlan.locks.size()) {
                    box.ADLockNum = mPlan.locks[locks++];
                    box.ADSort = AnyAdvertisement;
                }
                mLevel.IsDropLevel = mLevel.IsDropLevel || Lumara::DropsAway(box.BoxType);
                // Kept in step with BoxDatas, one entry for each shelf, as the type no longer
                // tells that the shelf was drawn empty.
                mIsEmpty.push_back(signs[i] == EmptyShelf);
                mLevel.BoxDatas.push_back(std::move(box));
            }
        }
        // The first half finds numbers left over, the second padlocks left without one. With 2
        // numbers for 3 padlocks, locks is 2 and fits the list but not the drawing.
        if (locks != mPlan.locks.size() || locks != CountSigns(LockedShelf))
            throw std::runtime_error("each drawn padlock needs its number of merges");
    }

    std::size_t CountSigns(char sign) const
    {
        std::size_t count = 0;
        for (const std::string& signs : mPlan.board)
            count += std::size_t(std::count(signs.begin(), signs.end(), sign));
        return count;
    }

    // "ab./c.c" is a front row and the one behind it.
    void LayOut()
    {
        // Goods belong to shelves in reading order, and shelves drawn as empty need an entry too.
        if (mPlan.goods.size() != mLevel.BoxDatas.size())
            throw std::runtime_error("each drawn shelf needs its goods");
        for (std::size_t i = 0; i < mPlan.goods.size(); ++i) {
            std::vector<LevelLayerData>& layers = mLevel.BoxDatas[i].layers;
            layers.emplace_back();
            for (const char sign : mPlan.goods[i]) {
                // Letters count from 'a' as kind 1, so "ab./c.c" becomes 1, 2, empty in front and
                // 3, empty, 3 behind.
                if (sign == '/')
                    layers.emplace_back();
                else
                    layers.back().Value.push_back(sign == '.' ? SlotCode::Empty : sign - 'a' + 1);
            }
        }
    }

    void DealByChance()
    {
        SortShelves();
        LayRows();
        std::vector<int*> slots = SlotsFromTheFront();
        const std::vector<int> goods = Goods();
        // Both lists hold three goods for each group: LayRows makes exactly that many slots, and
        // Goods fills them in order, so early groups end up in front.
        for (std::size_t i = 0; i < slots.size(); ++i)
            *slots[i] = goods[i];
        PartTriples(slots);
    }

    // The outer shelves first and mirrored ones side by side, so that what is dealt in turn looks even.
    void SortShelves()
    {
        for (std::size_t i = 0; i < mLevel.BoxDatas.size(); ++i) {
            // Shelves drawn as empty are left out here and so get no rows at all.
            if (!mIsEmpty[i])
                mOrder.push_back(&mLevel.BoxDatas[i]);
        }
        // Mirrored shelves compare as equal, like those at -10 and 10 on the same height, and the
        // stable sort keeps them in the order of the drawing.
        std::stable_sort(mOrder.begin(), mOrder.end(), [](const BoxData* a, const BoxData* b) {
            return std::pair(-std::abs(a->GridX), -std::abs(a->GridY)) <
                   std::pair(-std::abs(b->GridX), -std::abs(b->GridY));
        });
    }

    // Decides how many goods each row gets. The slots hold 0 until the goods are dealt.
    void LayRows()
    {
        const std::vector<int> front = FrontRows();
        // Whatever doesn't fit in front goes behind. A negative number means that the groups can't
        // even fill the front rows: 2 groups are 6 goods, so 8 slots in front lack 2.
        const int behind = 3 * mPlan.groups - std::accumulate(front.begin(), front.end(), 0);
        if (behind < 0)
            throw std::runtime_error(Engine::Format("{0} goods are missing in front", -behind));
        const std::vector<int> shares = SharesBehind(behind);
        for (std::size_t i = 0; i < mOrder.size(); ++i) {
            AddRow(*mOrder[i], front[i]);
            const int rows = std::min(shares[i], mPlan.depth - 1);
            // Spreads the share evenly without losing a good to rounding: 5 goods in 2 rows give 2
            // and then 3. A shelf with fewer goods than rows gets one good in each of fewer rows,
            // so no row is empty.
            for (int row = 0; row < rows; ++row)
                AddRow(*mOrder[i], shares[i] * (row + 1) / rows - shares[i] * row / rows);
        }
    }

    std::vector<int> FrontRows() const
    {
        std::vector<int> front;
        for (const BoxData* box : mOrder)
            front.push_back(Lumara::SlotCount(box->BoxType));
        int free = mPlan.free;
        // First takes one good from full shelves of three, then a second one, but never the last.
        // Four open shelves with 5 slots to free end up with 1, 2, 2 and 2 goods. Locked shelves
        // stay full.
        for (int least = 3; free > 0 && least > 1; --least) {
            for (std::size_t i = 0; free > 0 && i < front.size(); ++i) {
                if (front[i] != least || mOrder[i]->IsLocked())
                    continue;
                --front[i];
                --free;
            }
        }
        if (free > 0)
            throw std::runtime_error("so many slots can't stay free");
        return front;
    }

    // One good a shelf in turn, as long as its rows have room.
    std::vector<int> SharesBehind(int goods) const
    {
        std::vector<int> shares(mOrder.size());
        while (goods > 0) {
            const int before = goods;
            for (std::size_t i = 0; goods > 0 && i < shares.size(); ++i) {
                const ContainerType type = mOrder[i]->BoxType;
                // Shelves that drop away hold a single row, so nothing may lie behind it. A shelf
                // of three with a depth of 3 has room for 6.
                const int room = Lumara::DropsAway(type) ? 0 : Lumara::SlotCount(type) * (mPlan.depth - 1);
                if (shares[i] == room)
                    continue;
                ++shares[i];
                --goods;
            }
            // A whole round without placing a good means that all shelves are full. Without this
            // check the loop would never end.
            if (goods == before)
                throw std::runtime_error(Engine::Format("{0} goods find no place", goods));
        }
        return shares;
    }

    static void AddRow(BoxData& box, int goods)
    {
        std::vector<int> row(std::size_t(Lumara::SlotCount(box.BoxType)), SlotCode::Empty);
        // 0 marks a place for a good and is what SlotsFromTheFront looks for. Shuffling then
        // decides where the gaps are.
        std::fill_n(row.begin(), goods, 0);
        Engine::Shuffle(row);
        box.layers.push_back({std::move(row)});
    }

    std::vector<int*> SlotsFromTheFront()
    {
        std::vector<int*> slots;
        // Ends with the first layer that adds nothing. Starting before at 1 lets the first round
        // run while the list is still empty. No deeper goods are missed, since each dealt row has
        // at least one.
        for (std::size_t layer = 0, before = 1; slots.size() != before; ++layer) {
            before = slots.size();
            std::vector<int*> row;
            for (BoxData* box : mOrder) {
                if (layer >= box->layers.size())
                    continue;
                for (int& value : box->layers[layer].Value) {
                    if (value == 0)
                        row.push_back(&value);
                }
            }
            // Chance decides within a layer, but a nearer layer always comes before a deeper one.
            Engine::Shuffle(row);
            slots.insert(slots.end(), row.begin(), row.end());
        }
        return slots;
    }

    // Threes of a kind, the first to be merged first, and then mixed as far as the plan wants it.
    std::vector<int> Goods() const
    {
        std::vector<int> kinds;
        std::vector<std::pair<float, int>> goods;
        for (int group = 0; group < mPlan.groups; ++group) {
            // Each kind has its turn before one comes again, so with at least as many groups as
            // kinds none is left out.
            if (kinds.empty()) {
                kinds = mLevel.RandomGoodsId;
                Engine::Shuffle(kinds);
            }
            for (int i = 0; i < 3; ++i)
                goods.emplace_back(float(group) + Engine::RandomFloat(0, float(mPlan.groups * mPlan.mix) / 100),
                                   kinds.back());
            kinds.pop_back();
        }
        std::stable_sort(goods.begin(), goods.end(), [](auto& a, auto& b) { return a.first < b.first; });
        std::vector<int> sorted;
        for (const auto& [place, kind] : goods)
            sorted.push_back(kind);
        return sorted;
    }

    // No row comes as three alike: it would vanish before anybody touched it.
    void PartTriples(const std::vector<int*>& slots)
    {
        int tries = 0;
        // The search starts over after each swap, because a swap can make a new triple elsewhere.
        // Swapping leaves the number of goods of each kind as it was. The limit ends hopeless
        // cases, such as full rows with a single kind.
        while (std::vector<int>* row = FindTriple()) {
            if (++tries > 1000)
                throw std::runtime_error("three alike can't be parted");
            std::swap(row->front(), *slots[std::size_t(Engine::RandomInt(0, int(slots.size())))]);
        }
    }

    std::vector<int>* FindTriple()
    {
        for (BoxData* box : mOrder) {
            // Deeper rows matter as well, since they would merge as soon as they came forward.
            for (LevelLayerData& layer : box->layers) {
                std::vector<int>& row = layer.Value;
                if (row.size() == 3 && row[0] > 0 && row[0] == row[1] && row[1] == row[2])
                    return &row;
            }
        }
        return nullptr;
    }

    const LevelPlan& mPlan;
    LevelConfig mLevel;
    std::vector<std::uint8_t> mIsEmpty;
    std::vector<BoxData*> mOrder;
};

}

LevelConfig MakeLevel(const LevelPlan& plan)
{
    // A group has just one kind, so fewer groups than kinds would leave a kind without goods.
    if (plan.kinds < 1 || plan.groups < plan.kinds)
        throw std::runtime_error("there are fewer groups than kinds of goods");
    LevelConfig level = Dealer(plan).Deal();
    // This seeds the random numbers anew, which does no harm now that the goods are dealt. It
    // throws if too few trial games are cleared.
    if (plan.time == 0)
        level.LimitTime = SecondsForSlowHands(level);
    return level;
}

}
