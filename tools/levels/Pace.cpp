/*
 * Judges how long a level takes by letting a Player play it and turning the moves into seconds.
 * CalmSeconds does the conversion; SecondsForSlowHands uses it to set a time limit, and Prove to
 * look for a game that keeps within the limit. Both seed the random numbers with the same value
 * before playing.
 */
#include "tools/levels/Pace.h"

#include "engine/base/Random.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>

namespace Levels {

namespace {

// Seconds. More, where a shelf travels. Rows are wider than the screen, so that some are out of sight for a while.
constexpr float CatchInColumn = 0.5f;
constexpr float CatchInRow = 1.5f;
constexpr int MovesForDisguise = 2;

float CatchSeconds(Lumara::ContainerType type)
{
    if (Lumara::MovesSideways(type))
        return CatchInRow;
    return Lumara::MovesVertically(type) ? CatchInColumn : 0;
}

}

float CalmSeconds(const Lumara::LevelConfig& level, const Game& game, float move)
{
    float seconds = 0;
    for (const Move& each : game.moves) {
        seconds += move;
        // Both ends of a move may have to be caught. Tap is no shelf and must not be used as an
        // index.
        for (const int shelf : {each.from, each.to}) {
            if (shelf != Move::Tap)
                seconds += CatchSeconds(level.BoxDatas[std::size_t(shelf)].BoxType);
        }
    }
    const std::vector<int>& disguised = level.WenHaoWenHaoPerLayer;
    // Three disguised goods at 4 seconds a move add 3 * 2 * 4 = 24 seconds.
    return seconds + move * MovesForDisguise * float(std::accumulate(disguised.begin(), disguised.end(), 0));
}

int SecondsForSlowHands(const Lumara::LevelConfig& level)
{
    constexpr float SlowMove = 4;
    constexpr int Games = 10, Most = 9, Step = 5;
    const Board board(level);
    Engine::SeedRandom(1);
    std::vector<float> seconds;
    for (int i = 0; i < Games; ++i) {
        const Game game = Player(board).Play();
        if (game.isCleared)
            seconds.push_back(CalmSeconds(level, game, SlowMove));
    }
    if (seconds.size() < Most)
        throw std::runtime_error("most people get stuck");
    std::ranges::sort(seconds);
    // The ninth fastest time counts, rounded up to full steps: 121.3 seconds become 125.
    return int(std::ceil(seconds[Most - 1] / Step)) * Step;
}

Proof Prove(const Lumara::LevelConfig& level, int tries)
{
    const Board board(level);
    Engine::SeedRandom(1);
    Proof proof;
    // Stops at the first game in time. Otherwise the proof keeps the last game tried, with inTime
    // false.
    for (int i = 0; i < tries && !proof.inTime; ++i) {
        proof.game = Player(board).Play();
        proof.seconds = CalmSeconds(level, proof.game);
        proof.inTime = proof.game.isCleared && proof.seconds <= float(level.LimitTime);
    }
    return proof;
}

}
