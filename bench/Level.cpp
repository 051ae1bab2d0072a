#include "bench/Allocations.h"
#include "bench/Services.h"
#include "bench/Stage.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"

#include "engine/base/Random.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include <benchmark/benchmark.h>

using namespace Engine;
using namespace Lumara;

namespace {

// A quick hand that never rests: a good every quarter of a second, to any shelf.
class Hand
{
public:
    explicit Hand(PlayedBoard& board) : mBoard(board) {}

    void Move()
    {
        const int step = mFrame++ % 15;
        if (step == 0) {
            mFrom = AnyPlace();
            mTo = AnyPlace();
            mBoard.Press(mFrom);
        } else if (step == 14) {
            mBoard.Release(mTo);
        } else {
            mBoard.Move(mFrom + (mTo - mFrom) * (float(step) / 13));
        }
    }

private:
    Vec2 AnyPlace() const
    {
        const auto& shelves = mBoard.Levels().Containers();
        return mBoard.SlotPlace((shelves.begin() + RandomInt(0, int(shelves.Count())))->first, RandomInt(0, 3));
    }

    PlayedBoard& mBoard;
    Vec2 mFrom, mTo;
    int mFrame = 0;
};

// The fullest level there is, with columns that travel and padlocks, under a finger that is always busy.
void BusyLevel(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    Bench::SetUpServices();
    SeedRandom(1);
    PlayedBoard board(stage.Canvas());
    board.draw = [] { Bench::Stage::Instance().Draw(); };
    board.Start(int(state.range(0)));
    board.Run(2);
    Hand hand(board);
    std::size_t allocations = 0;
    int frames = 0;
    for (auto _ : state) {
        const std::size_t before = Bench::Allocations();
        hand.Move();
        if (++frames % 240 == 0)
            board.Levels().Props().LaunchRocket({0, -800}, 3, 0.1f, 1);
        allocations += Bench::Allocations() - before;
        if (frames % 600 == 0) { // begun anew, which isn't measured
            state.PauseTiming();
            board.Start(int(state.range(0)));
            state.ResumeTiming();
        }
    }
    state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
    state.counters["draw calls"] = stage.LastFrame().drawCalls;
    state.counters["quads"] = stage.LastFrame().quads;
}
BENCHMARK(BusyLevel)->Arg(18)->Arg(37)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}
