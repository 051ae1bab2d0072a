#pragma once

#include "tools/levels/Board.h"

#include <vector>

namespace Levels {

// How a game went.
struct Game
{
    bool isCleared = false;
    std::vector<Move> moves;
};

// Plays a level like a grown-up who looks around before each move: knows the front rows and the dimmed ones behind
// them, but never what is hidden, plans one merge or one row at a time, and takes one of several good ideas by chance.
// The larger the whim, the more often a better idea is overlooked.
class Player
{
public:
    explicit Player(const Board& board, float whim = 3) : mBoard(board), mWhim(whim) {}

    Game Play();

private:
    // A few moves that belong together, and the board as it would look then.
    struct Plan
    {
        explicit Plan(const Board& seen) : board(seen) {}
        bool Add(const Move& move);

        Board board;
        std::vector<Move> moves;
        float worth = 0;
    };

    void TapBoosts();
    void Think(const Board& seen, std::vector<Plan>& plans) const;
    bool Gather(Plan& plan, Piece kind, int shelf) const;
    bool Empty(Plan& plan, int shelf) const;
    bool PutAside(Plan& plan, int from, int slot) const;
    float Judge(const Board& seen, const Plan& plan) const;
    bool Follow(const Plan& plan); // false when not even its first move was possible

    Board mBoard;
    Game mGame;
    float mWhim;
};

}
