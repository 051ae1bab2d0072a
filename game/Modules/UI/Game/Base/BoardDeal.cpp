/*
 * Turns a level's data into a playable board in place, and deals pieces out again later. Begin
 * first settles the palette and the stacks, then writes slot codes, disguises some goods and puts
 * boosts into free slots. Codes must come before disguises, which look for coded goods, and the
 * free slots are gathered in the same pass. DealAgain collects all pieces in a Hand and gives them
 * back row by row.
 */
#include "game/Modules/UI/Game/Base/BoardDeal.h"

#include "engine/base/Random.h"
#include "game/Modules/UI/Game/Base/ShuffledMap.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"

#include <algorithm>

namespace Lumara {

using Engine::RandomInt;

namespace {

// Points straight into a layer's Value, so it holds only while no such vector grows or shrinks.
// Begin changes just single elements once these are gathered.
struct FreeSlot
{
    int layer = 0;
    int* code = nullptr;
};

// The palette keeps its size: goods 5 and 7 in a palette of four give 5, 7, 7, 7. Without any
// goods it is filled with 0, which also keeps size() - 1 from wrapping round.
void FillPalette(std::vector<int>& palette, const std::vector<int>& goods)
{
    for (std::size_t i = 0; i < palette.size(); ++i)
        palette[i] = goods.empty() ? 0 : goods[std::min(i, goods.size() - 1)];
}

std::vector<FreeSlot> WriteCodes(std::vector<BoxData>& boxes)
{
    std::vector<FreeSlot> free;
    for (BoxData& box : boxes) {
        for (std::size_t layer = 0; layer < box.layers.size(); ++layer) {
            for (int& value : box.layers[layer].Value) {
                if (value > 0)
                    value = SlotCode::OfGood(value);
                else
                    free.push_back({int(layer), &value});
            }
        }
    }
    return free;
}

void Disguise(std::vector<BoxData>& boxes, std::size_t layer)
{
    std::vector<std::vector<int>*> rows;
    for (BoxData& box : boxes) {
        if (box.layers.size() > layer)
            rows.push_back(&box.layers[layer].Value);
    }
    if (rows.empty())
        return;
    // Indexing relies on RandomInt leaving out its upper bound. Only boxes deep enough to have
    // this layer are in the draw.
    std::vector<int>& row = *rows[std::size_t(RandomInt(0, int(rows.size())))];
    const auto isPlain = [](int code) { return SlotCode::IsGood(code) && !SlotCode::IsDisguised(code); };
    auto chosen = row.begin() + RandomInt(0, int(row.size()));
    // A random slot that is empty or already disguised gives way to the first plain good of the
    // row. If there is none, the row stays as it is and this try is spent.
    if (chosen == row.end() || !isPlain(*chosen))
        chosen = std::find_if(row.begin(), row.end(), isPlain);
    if (chosen != row.end())
        ++*chosen;
}

void PlaceBoost(std::vector<FreeSlot>& free, std::vector<FreeSlot>::iterator slot, int code)
{
    *slot->code = code;
    // Erasing makes the iterator invalid, so the code is written first. The slot leaves the list,
    // and no later boost can take it.
    free.erase(slot);
}

// The first stands in a front row, the second in the row behind, and so on: each is earned a little later. Those whose
// row has no room stand anywhere.
void PlaceBoosts(std::vector<FreeSlot>& free, int code, int count, bool isByLayer)
{
    // With three boosts and free slots in layers 0, 0 and 2, one goes to layer 0 and one to layer
    // 2. Layer 1 has no room, so the third takes the other slot in layer 0. When the slots run
    // out, the rest are dropped.
    int left = count;
    for (int layer = 0; isByLayer && layer < count; ++layer) {
        const auto slot = std::ranges::find(free, layer, &FreeSlot::layer);
        if (slot == free.end())
            continue;
        PlaceBoost(free, slot, code);
        --left;
    }
    for (; left > 0 && !free.empty(); --left)
        PlaceBoost(free, free.begin(), code);
}

// The pieces that are dealt out again, with their kinds in a random order.
class Hand
{
public:
    explicit Hand(const std::vector<LevelLayerData*>& rows)
    {
        for (const LevelLayerData* row : rows) {
            // Grouped by kind but stored as full codes, so whatever else a code carries moves
            // along with its piece.
            for (const int code : row->Value) {
                if (code != SlotCode::Empty)
                    mPieces[SlotCode::Kind(code)].push_back(code);
            }
        }
        mPieces = GetShuffledMap(mPieces);
    }

    void FillRow(std::vector<int>& row)
    {
        std::vector<int> taken;
        const auto count =
            std::size_t(std::count_if(row.begin(), row.end(), [](int c) { return c != SlotCode::Empty; }));
        // A pair is taken first; when no kind has two left, this adds nothing and the loop below
        // fills the row with single pieces. For a row of three, the single piece comes from the
        // first kind that still has one, often the pair's own, which makes a triple.
        if (count >= 2)
            Take(2, taken);
        // Ends only because the hand holds as many pieces as the rows have occupied slots. A row
        // that was not given to the constructor could leave it looping without a piece to take.
        while (taken.size() < count)
            Take(1, taken);
        auto next = taken.begin();
        for (int& code : row) {
            if (code != SlotCode::Empty)
                code = *next++;
        }
    }

private:
    // So many of the first kind that has them.
    void Take(std::size_t count, std::vector<int>& taken)
    {
        for (auto& [kind, pieces] : mPieces) {
            if (pieces.size() < count)
                continue;
            taken.insert(taken.end(), pieces.begin(), pieces.begin() + std::ptrdiff_t(count));
            pieces.erase(pieces.begin(), pieces.begin() + std::ptrdiff_t(count));
            return;
        }
    }

    Engine::OrderedMap<int, std::vector<int>> mPieces;
};

}

void BoardDeal::Begin(LevelConfig& level, const std::vector<int>& goods, int winStreak)
{
    FillPalette(level.RandomGoodsId, goods);
    std::vector<BoxData>& boxes = level.BoxDatas;
    if (level.NeedRandomBoxData) {
        std::vector<int> which;
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            // Single boxes are left out, so their contents stay where the level file put them.
            if (!IsSingle(boxes[i].BoxType))
                which.push_back(int(i));
        }
        SwapStacks(boxes, which);
    }
    std::vector<FreeSlot> free = WriteCodes(boxes);
    // Limits the tries for a layer: with 4 boxes, a configured 50 becomes 12. Each try disguises
    // one piece at most.
    const int goodsOfLayer = 3 * int(boxes.size()); // at most
    for (std::size_t layer = 0; layer < level.WenHaoWenHaoPerLayer.size(); ++layer) {
        for (int i = 0; i < std::min(level.WenHaoWenHaoPerLayer[layer], goodsOfLayer); ++i)
            Disguise(boxes, layer);
    }
    // Boosts take the first fitting slot, so chance comes from this shuffle. Rockets and clocks
    // draw from the same list, rockets first.
    Engine::Shuffle(free);
    PlaceBoosts(free, SlotCode::Rocket, winStreak, !level.IsDropLevel);
    PlaceBoosts(free, SlotCode::Clock, winStreak, !level.IsDropLevel);
}

void BoardDeal::SwapStacks(std::vector<BoxData>& boxes, const std::vector<int>& which)
{
    std::vector<int> others = which;
    Engine::Shuffle(others);
    // Swaps one after another, so no stack is lost or doubled. For boxes 0, 2, 5 and the order 2,
    // 5, 0, box 0 ends with its own stack again, while 2 and 5 have changed places.
    for (std::size_t i = 0; i < which.size(); ++i)
        std::swap(boxes[std::size_t(which[i])].layers, boxes[std::size_t(others[i])].layers);
}

void BoardDeal::DealAgain(const std::vector<LevelLayerData*>& rows)
{
    // Copies all pieces before any row is overwritten.
    Hand hand(rows);
    const auto pieces = [](const LevelLayerData* row) {
        return std::count_if(row->Value.begin(), row->Value.end(), [](int code) { return code != SlotCode::Empty; });
    };
    // Moves the gaps as well, so pieces can stand in other slots than before. FillRow then
    // replaces codes only where a piece stands, which keeps each row's count and lets the two
    // passes below split the rows without overlap.
    for (LevelLayerData* row : rows)
        Engine::Shuffle(row->Value);
    // Rows of two choose first: a pair there leaves the player something to do.
    for (LevelLayerData* row : rows) {
        if (pieces(row) == 2)
            hand.FillRow(row->Value);
    }
    for (LevelLayerData* row : rows) {
        if (pieces(row) != 2)
            hand.FillRow(row->Value);
    }
}

}
