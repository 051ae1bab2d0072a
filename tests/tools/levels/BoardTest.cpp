#include "tools/levels/Board.h"

#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "tools/levels/LevelMaker.h"

#include <gtest/gtest.h>

using namespace Levels;

// Boards as the list of levels draws them: shelves, and the goods of each, front row first.
class SolverBoardTest : public testing::Test
{
protected:
    static Lumara::LevelConfig Level(const std::string& shelves, std::vector<std::string> goods,
                                     std::vector<int> locks = {})
    {
        LevelPlan plan;
        plan.board = {shelves};
        plan.kinds = plan.groups = 5;
        plan.time = 60;
        plan.goods = std::move(goods);
        plan.locks = std::move(locks);
        return MakeLevel(plan);
    }

    static std::string Row(const Board::Row& row, int slots)
    {
        std::string text;
        for (int i = 0; i < slots; ++i)
            text += row[std::size_t(i)] == Nothing ? '.' : char('a' + row[std::size_t(i)] - 1);
        return text;
    }
    static std::string Look(const Board& board, int shelf)
    {
        const Board::Shelf& s = board.At(shelf);
        return s.isGone ? "gone" : Row(s.front, s.slots) + "/" + Row(s.back, s.slots);
    }
};

TEST_F(SolverBoardTest, RowsComeForwardOnlyIntoAnEmptyFront)
{
    Board board(Level("ooo", {"a.a/.b./.../..c", "a../b..", "..."}));
    board.Play({1, 0, 0}); // the third a
    EXPECT_EQ(board.Merges(), 1);
    EXPECT_EQ(Look(board, 0), ".b./..c");
    EXPECT_EQ(Look(board, 1), "b../...");
    board.Play({0, 1, 1});
    EXPECT_EQ(Look(board, 0), "..c/...");
    EXPECT_EQ(Look(board, 1), "bb./...");
}

TEST_F(SolverBoardTest, SingleSlotsGiveButNeverTake)
{
    Board board(Level("1o", {"a/a/a", "b.."}));
    EXPECT_FALSE(board.CanPlay({1, 0, 0}));
    board.Play({0, 0, 1});
    EXPECT_EQ(Look(board, 0), "a/a");
    EXPECT_EQ(board.Room(), 1);
}

TEST_F(SolverBoardTest, MergesOpenTheFirstPadlockAndThenTheNext)
{
    Board board(Level("LLo1", {"bbb", "...", "aa./cc.", "a/c"}, {1, 1}));
    EXPECT_FALSE(board.CanPlay({0, 0, 2}));
    EXPECT_FALSE(board.CanPlay({3, 0, 1}));
    board.Play({3, 0, 2}); // what was locked merges at once and opens the second
    EXPECT_EQ(board.Merges(), 2);
    EXPECT_TRUE(board.CanPlay({3, 0, 1}));
}

TEST_F(SolverBoardTest, DroppingShelvesTakeTheirRoomWithThemButNeverGoods)
{
    Board board(Level("ddo", {"a..", "a../b..", "a.."}));
    board.Play({0, 0, 2});
    EXPECT_EQ(Look(board, 0), "gone");
    board.Play({1, 0, 2});
    EXPECT_EQ(Look(board, 1), "b../...");
    EXPECT_EQ(board.Room(), 5);
}

TEST_F(SolverBoardTest, RocketsAndClocksAreRoomOnceTheyAreTapped)
{
    Lumara::LevelConfig level = Level("oo", {"ab.", "cba"});
    level.BoxDatas[0].layers[0].Value[2] = Lumara::SlotCode::Rocket;
    Board board(level);
    EXPECT_FALSE(board.IsStuck());
    EXPECT_FALSE(board.CanPlay({1, 0, 0}));
    board.Play({0, 2, Move::Tap});
    EXPECT_TRUE(board.CanPlay({1, 0, 0}));
}

TEST_F(SolverBoardTest, WhatIsHiddenStaysUnknownToPlayers)
{
    Board seen = Board(Level("oo", {"a../b../c..", "..."})).Seen();
    seen.Play({0, 0, 1});
    seen.Play({0, 0, 1});
    EXPECT_EQ(seen.At(0).front[0], Unseen);
    EXPECT_FALSE(seen.CanPlay({0, 0, 1}));
}
