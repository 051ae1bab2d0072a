/*
 * Plays a level as plain state. The constructor turns the level's rows into pieces, counts the
 * goods and settles each shelf; from then on Play is the one public method that changes a board.
 * It takes one piece out, puts it down elsewhere or drops it, and settles the shelves involved.
 * Settling alternates supply and merging, and a merge can open a padlock, which settles another
 * shelf in turn. Copies share the hidden rows and differ in how many each shelf has taken.
 */
#include "tools/levels/Board.h"

#include "engine/base/Format.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Levels {

using Lumara::BoxData;
using Lumara::LevelConfig;
using Lumara::LevelLayerData;
namespace SlotCode = Lumara::SlotCode;

namespace {

Piece PieceOf(int value)
{
    switch (value) {
    case SlotCode::Empty:
        return Nothing;
    case SlotCode::Rocket:
        return Rocket;
    case SlotCode::Clock:
        return Clock;
    default:
        return Piece(value);
    }
}

// The rows that shelves take up: empty ones are passed over.
std::vector<Board::Row> RowsOf(const BoxData& box)
{
    std::vector<Board::Row> rows;
    for (const LevelLayerData& layer : box.layers) {
        Board::Row row{};
        for (std::size_t i = 0; i < std::min(layer.Value.size(), row.size()); ++i)
            row[i] = PieceOf(layer.Value[i]);
        if (row != Board::Row{})
            rows.push_back(row);
    }
    return rows;
}

}

int Board::Shelf::Count(Piece piece) const
{
    // A single shelf uses one of the three places. Counting stops at slots so that the two others
    // don't pass for free ones.
    return int(std::count(front.begin(), front.begin() + slots, piece));
}

Board::Board(const LevelConfig& level)
{
    // Kinds are numbered from 1, so at most 124 of them keep clear of Rocket, which is 125.
    if (level.BoxDatas.size() > MaxShelves || level.RandomGoodsId.size() >= std::size_t(Rocket))
        throw std::runtime_error(Engine::Format("{0} shelves and {1} kinds of goods are too many for a level",
                                                level.BoxDatas.size(), level.RandomGoodsId.size()));
    HiddenRows hidden;
    for (const BoxData& box : level.BoxDatas) {
        Shelf& shelf = mShelves[std::size_t(mShelfCount++)];
        shelf.slots = std::uint8_t(Lumara::SlotCount(box.BoxType));
        shelf.lockSteps = std::uint8_t(box.IsLocked() ? box.ADLockNum : 0);
        shelf.dropsAway = level.IsDropLevel && Lumara::DropsAway(box.BoxType);
        hidden.push_back(RowsOf(box));
        for (const Row& row : hidden.back())
            mGoods += int(std::count_if(row.begin(), row.end(), IsGood));
    }
    mHidden = std::make_shared<const HiddenRows>(std::move(hidden));
    // Settling waits until all shelves are built: a merge lowers mGoods and can open the padlock
    // of a later shelf.
    for (int i = 0; i < mShelfCount; ++i)
        Settle(i);
}

Board Board::Seen() const
{
    // Rows that are already in front or dimmed stay known. Blindness affects those that NextHidden
    // hands out later.
    Board seen = *this;
    seen.mIsBlind = true;
    return seen;
}

int Board::Room() const
{
    int room = 0;
    for (int i = 0; i < mShelfCount; ++i) {
        const Shelf& shelf = At(i);
        if (shelf.IsOpen() && !shelf.IsSingle())
            room += shelf.Count(Nothing) + shelf.Count(Rocket) + shelf.Count(Clock);
    }
    return room;
}

bool Board::CanPlay(const Move& move) const
{
    const Shelf& from = At(move.from);
    const Piece piece = from.front[std::size_t(move.slot)];
    if (!from.IsOpen() || piece == Nothing || piece == Unseen)
        return false;
    if (move.to == Move::Tap)
        return !IsGood(piece);
    return IsGood(piece) && move.to != move.from && At(move.to).IsOpen() && At(move.to).FreeSlots() > 0;
}

// The move must have passed CanPlay. Without a free slot the search below would end behind the row
// and write there.
void Board::Play(const Move& move)
{
    Piece& slot = mShelves[std::size_t(move.from)].front[std::size_t(move.slot)];
    const Piece piece = std::exchange(slot, Nothing);
    if (move.to != Move::Tap) {
        Row& row = mShelves[std::size_t(move.to)].front;
        *std::find(row.begin(), row.end(), Nothing) = piece;
        Settle(move.to);
    }
    Settle(move.from);
}

// Until nothing happens by itself any more.
void Board::Settle(int index)
{
    Shelf& shelf = mShelves[std::size_t(index)];
    do
        Supply(index);
    while (Merge(shelf));
}

bool Board::Merge(Shelf& shelf)
{
    // Unseen doesn't count as a good, so a blind board never merges three unknown pieces.
    if (!shelf.IsOpen() || shelf.IsSingle() || !IsGood(shelf.front[0]) || shelf.Count(shelf.front[0]) < 3)
        return false;
    shelf.front = {};
    mGoods -= 3;
    ++mMerges;
    // This can settle other shelves, but not this one: it is open, and StepLock passes over open
    // shelves.
    StepLock();
    return true;
}

// With rows A, B and C, the first call puts A in front and B behind it. C follows once A is used
// up.
void Board::Supply(int index)
{
    Shelf& shelf = mShelves[std::size_t(index)];
    if (shelf.back == Row{})
        shelf.back = NextHidden(index);
    if (shelf.front != Row{} || shelf.isGone)
        return;
    if (shelf.dropsAway && shelf.back == Row{}) {
        shelf.isGone = true;
        return;
    }
    shelf.front = shelf.back;
    shelf.back = NextHidden(index);
}

Board::Row Board::NextHidden(int index)
{
    Shelf& shelf = mShelves[std::size_t(index)];
    const std::vector<Row>& rows = (*mHidden)[std::size_t(index)];
    if (shelf.taken == rows.size())
        return {};
    const Row& row = rows[shelf.taken++];
    if (!mIsBlind)
        return row;
    return shelf.IsSingle() ? Row{Unseen} : Row{Unseen, Unseen, Unseen};
}

// Each merge loosens the first padlock that is still closed.
void Board::StepLock()
{
    for (int i = 0; i < mShelfCount; ++i) {
        Shelf& shelf = mShelves[std::size_t(i)];
        if (shelf.lockSteps == 0)
            continue;
        // The row behind the padlock may already be three alike. It merges now and loosens the
        // next padlock in turn.
        if (--shelf.lockSteps == 0)
            Settle(i);
        return;
    }
}

}
