#pragma once

#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace Levels {

// What stands in a slot: a kind of good from 1 on, or one of these.
using Piece = std::int8_t;
constexpr Piece Nothing = 0;
constexpr Piece Rocket = 125;
constexpr Piece Clock = 126;
constexpr Piece Unseen = 127; // something that the player can't know yet
constexpr bool IsGood(Piece piece)
{
    return piece > Nothing && piece < Rocket;
}

// A good that is carried to another shelf, or a rocket or clock that is tapped where it stands.
struct Move
{
    static constexpr int Tap = -1;

    int from = 0, slot = 0;
    int to = Tap;
};

// A level without a screen: rows and hidden rows, merging, supply, padlocks and shelves that drop away. Where shelves
// travel plays no part, and a rocket only frees its slot, so whoever clears this board can clear the real one.
class Board
{
public:
    static constexpr int MaxShelves = 32;
    using Row = std::array<Piece, 3>;

    struct Shelf
    {
        Row front{}, back{};
        std::uint8_t slots = 3;
        std::uint8_t taken = 0; // hidden rows that have come forward
        std::uint8_t lockSteps = 0;
        bool dropsAway = false;
        bool isGone = false;

        bool IsOpen() const { return lockSteps == 0 && !isGone; }
        bool IsSingle() const { return slots == 1; }
        int Count(Piece piece) const; // in the front row
        int FreeSlots() const { return IsSingle() ? 0 : Count(Nothing); }
    };

    // Throws for a level with too many shelves or kinds.
    explicit Board(const Lumara::LevelConfig& level);

    // The same board as the player sees it, with the front rows and the dimmed rows behind them.
    Board Seen() const;

    int ShelfCount() const { return mShelfCount; }
    const Shelf& At(int shelf) const { return mShelves[std::size_t(shelf)]; }

    bool CanPlay(const Move& move) const;
    void Play(const Move& move); // with all that follows by itself

    int Merges() const { return mMerges; }
    bool IsCleared() const { return mGoods == 0; }
    int Room() const; // slots that goods can be put into, rockets and clocks counted as they can be tapped away
    bool IsStuck() const { return !IsCleared() && Room() == 0; }

private:
    using HiddenRows = std::vector<std::vector<Row>>;

    void Settle(int shelf);
    bool Merge(Shelf& shelf);
    void Supply(int index);
    Row NextHidden(int index);
    void StepLock();

    std::array<Shelf, MaxShelves> mShelves;
    int mShelfCount = 0;
    int mMerges = 0;
    int mGoods = 0;
    bool mIsBlind = false;
    std::shared_ptr<const HiddenRows> mHidden;
};

}
