/*
 * Plays one level by trying plans on copies of the board and carrying out the best one. Each turn
 * of Play taps the boosts, takes the board as a player sees it, lets Think build plans on copies
 * of that, and has Follow play the plan of highest worth on the real board. Gather and Empty put
 * plans together from moves that Fetch and PutAside choose, and Judge weighs the result. All three
 * choices contain a little chance, so two games of one level can differ.
 */
#include "tools/levels/Player.h"

#include "engine/base/Random.h"

#include <algorithm>
#include <array>
#include <optional>

namespace Levels {

namespace {

// Looked at between plans and not between moves, so a game may end a little above it.
constexpr int PatientMoves = 600; // nobody carries goods to and fro for longer

// Gives one past the last slot when the piece isn't there, so Fetch asks for its count first.
int SlotOf(const Board::Shelf& shelf, Piece piece)
{
    return int(std::find(shelf.front.begin(), shelf.front.end(), piece) - shelf.front.begin());
}

// How many goods of each kind can be taken right now.
std::array<int, 128> Reachable(const Board& board)
{
    // Pieces serve as indices here, so their numbers must lie between 0 and 127.
    std::array<int, 128> counts{};
    for (int i = 0; i < board.ShelfCount(); ++i) {
        if (!board.At(i).IsOpen())
            continue;
        for (const Piece piece : board.At(i).front)
            ++counts[std::size_t(piece)];
    }
    return counts;
}

// The good that is fetched next: from a shelf that soon shows its next row.
std::optional<Move> Fetch(const Board& board, Piece kind, int to)
{
    std::optional<Move> best;
    float least = 10;
    for (int i = 0; i < board.ShelfCount(); ++i) {
        const Board::Shelf& shelf = board.At(i);
        if (i == to || !shelf.IsOpen() || shelf.Count(kind) == 0)
            continue;
        // Goods count as whole numbers and chance adds at most a half, so it only decides between
        // equals: a shelf with one good gets 1 to 1.5, one with two gets 2 to 2.5.
        const float left = float(shelf.slots - shelf.Count(Nothing)) + Engine::RandomFloat(0, 0.5f);
        if (left < least) {
            least = left;
            best = Move{i, SlotOf(shelf, kind), to};
        }
    }
    return best;
}

}

bool Player::Plan::Add(const Move& move)
{
    if (!board.CanPlay(move))
        return false;
    board.Play(move);
    moves.push_back(move);
    return true;
}

Game Player::Play()
{
    std::vector<Plan> plans;
    while (!mBoard.IsCleared() && !mBoard.IsStuck() && mGame.moves.size() < PatientMoves) {
        TapBoosts();
        const Board seen = mBoard.Seen();
        plans.clear();
        Think(seen, plans);
        const auto best = std::max_element(plans.begin(), plans.end(),
                                           [](const Plan& a, const Plan& b) { return a.worth < b.worth; });
        // Without plans max_element gives the end, which has to be ruled out before Follow reads
        // the plan.
        if (best == plans.end() || !Follow(*best))
            break;
    }
    mGame.isCleared = mBoard.IsCleared();
    return mGame;
}

void Player::TapBoosts()
{
    for (int i = 0; i < mBoard.ShelfCount(); ++i) {
        for (int slot = 0; slot < mBoard.At(i).slots; ++slot) {
            const Move tap{i, slot, Move::Tap};
            if (!mBoard.CanPlay(tap))
                continue;
            mBoard.Play(tap);
            mGame.moves.push_back(tap);
            // The loop's own step makes this 0, so the shelf is searched again from its first
            // slot.
            slot = -1; // the next row may have come forward
        }
    }
}

void Player::Think(const Board& seen, std::vector<Plan>& plans) const
{
    const std::array<int, 128> reachable = Reachable(seen);
    // Every plan starts from a fresh copy of the seen board. One that fails halfway is dropped
    // whole, and so is one without moves, which Empty gives for a bare front row.
    const auto consider = [&](auto&& work) {
        Plan plan(seen);
        if (!work(plan) || plan.moves.empty())
            return;
        plan.worth = Judge(seen, plan);
        plans.push_back(std::move(plan));
    };
    for (int shelf = 0; shelf < seen.ShelfCount(); ++shelf) {
        if (!seen.At(shelf).IsOpen())
            continue;
        consider([&](Plan& plan) { return Empty(plan, shelf); });
        if (seen.At(shelf).IsSingle())
            continue;
        for (Piece kind = 1; kind < Rocket; ++kind) {
            if (reachable[std::size_t(kind)] >= 3)
                consider([&](Plan& plan) { return Gather(plan, kind, shelf); });
        }
    }
}

// Brings three of a kind to a shelf, and what is in their way to others.
bool Player::Gather(Plan& plan, Piece kind, int shelf) const
{
    // The count is that of the whole board, so a merge that a good put aside completes on another
    // shelf ends the loop as well.
    const int merges = plan.board.Merges();
    while (plan.board.Merges() == merges) {
        const Board::Shelf& target = plan.board.At(shelf);
        if (target.FreeSlots() > 0) {
            const std::optional<Move> fetch = Fetch(plan.board, kind, shelf);
            if (!fetch || !plan.Add(*fetch))
                return false;
            continue;
        }
        // With A, A, B on a full shelf of three, B goes aside and the next turn fetches another A.
        // A full shelf without the kind is given up.
        const auto inTheWay =
            std::find_if(target.front.begin(), target.front.end(), [kind](Piece piece) { return piece != kind; });
        if (target.Count(kind) == 0 || !PutAside(plan, shelf, int(inTheWay - target.front.begin())))
            return false;
    }
    return true;
}

// Takes everything out of a shelf's front row, so that the next one comes forward.
bool Player::Empty(Plan& plan, int shelf) const
{
    // Counted before the first move: a loop that ran until the front is bare would go on into the
    // row that comes forward.
    int left = plan.board.At(shelf).slots - plan.board.At(shelf).Count(Nothing);
    for (; left > 0; --left) {
        const Board::Row& row = plan.board.At(shelf).front;
        const auto next = std::find_if(row.begin(), row.end(), IsGood);
        if (next == row.end() || !PutAside(plan, shelf, int(next - row.begin())))
            return false;
    }
    return true;
}

// Preferably beside its like, and not into a shelf that is still empty.
bool Player::PutAside(Plan& plan, int from, int slot) const
{
    const Piece piece = plan.board.At(from).front[std::size_t(slot)];
    if (!IsGood(piece))
        return false;
    int best = -1;
    float most = -10;
    for (int i = 0; i < plan.board.ShelfCount(); ++i) {
        const Board::Shelf& shelf = plan.board.At(i);
        if (i == from || !shelf.IsOpen() || shelf.FreeSlots() == 0)
            continue;
        // In shelves of three, two of its like and one free slot give 4 - 1 = 3, one like and two
        // free slots 2 - 2 = 0, and an empty shelf -3. Chance adds at most a half and so only
        // settles ties.
        const float worth = 2.0f * float(shelf.Count(piece)) - float(shelf.FreeSlots()) + Engine::RandomFloat(0, 0.5f);
        if (worth > most) {
            most = worth;
            best = i;
        }
    }
    return best >= 0 && plan.Add({from, slot, best});
}

float Player::Judge(const Board& seen, const Plan& plan) const
{
    const Board& board = plan.board;
    if (board.IsCleared())
        return 1000;
    const int room = board.Room();
    if (room == 0)
        return -1000;
    const std::array<int, 128> reachable = Reachable(board);
    int ready = 0, pairs = 0;
    for (Piece kind = 1; kind < Rocket; ++kind) {
        ready += reachable[std::size_t(kind)] >= 3;
        pairs += reachable[std::size_t(kind)] == 2;
    }
    // The first four free places and the first two kinds ready to merge weigh most; more of them
    // add little. One merge in two moves that leaves room for 5, one kind ready and two pairs gets
    // 8 - 2 + 12 + 2.5 + 4 + 0.5 + 0.6 = 25.6, and up to mWhim on top.
    return 8.0f * float(board.Merges() - seen.Merges()) - float(plan.moves.size()) + 3.0f * float(std::min(room, 4)) +
           0.5f * float(room) + 4.0f * float(std::min(ready, 2)) + 0.5f * float(ready) + 0.3f * float(pairs) +
           Engine::RandomFloat(0, mWhim);
}

// As far as it goes: what comes forward may change everything.
bool Player::Follow(const Plan& plan)
{
    const int merges = mBoard.Merges();
    std::size_t done = 0;
    for (const Move& move : plan.moves) {
        // Asked again for each move, since the plan was tried on the seen board and not on this
        // one. The move that merges is still played, those after it are not.
        if (!mBoard.CanPlay(move) || mBoard.Merges() != merges)
            break;
        mBoard.Play(move);
        mGame.moves.push_back(move);
        ++done;
    }
    return done > 0;
}

}
