#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Workers.h"
#include "kit/Settings.h"
#include "kit/Tables.h"

#include <benchmark/benchmark.h>
#include <chrono>

using namespace Engine;
using namespace Kit;

namespace {

class BenchInfo : public TableRow
{
public:
    std::string RootName, AssetName;
    int Type = 0, Order = 0;
    float Volume = 0;
    bool Loop = false;
    std::vector<int> UnlockId;
    std::string Reward;
    MEMBERS(BenchInfo, RootName, AssetName, Type, Order, Volume, Loop, UnlockId, Reward)
};
const RegisteredRow<BenchInfo> sBenchInfo("Bench.BenchInfo");

std::filesystem::path Folder()
{
    return Folders::Temporary() / "lumara-bench";
}

// As many tables as the game has, 300 rows each, from the call to the last row.
void ReadTables(benchmark::State& state)
{
    constexpr int TableCount = 49, RowCount = 300;
    constexpr std::string_view Reward = R"([{"pid":1,"count":200,"Id":0},{"pid":3,"count":1,"Id":0}])";
    std::string content;
    for (int i = 0; i < RowCount; ++i)
        content += Format("\t{0}\tModules\tSomeAssetName\t3\t1250\t0.75\tTrue\t12,13,14\t{1}\n", i, Reward);
    Files::Write(Folder() / "table.txt", content);
    AssetRoots::Add(Folder());
    for (auto _ : state) {
        Tables tables;
        for (int i = 0; i < TableCount; ++i)
            tables.Read(tables.Create("Bench.BenchInfo", std::to_string(i)), "table.txt");
        tables.Update(0, 0);
        Workers::Finish();
        Workers::Update();
        if (tables.Get<BenchInfo>("48")->All().size() != RowCount)
            state.SkipWithError("a table is incomplete");
    }
    std::filesystem::remove_all(Folder());
    state.SetItemsProcessed(std::int64_t(state.iterations()) * TableCount * RowCount);
}
BENCHMARK(ReadTables)->Unit(benchmark::kMillisecond)->UseRealTime();

// What a frame pays for a save: 500 keys with records of a kilobyte, and one of so many kilobytes.
void SaveSettings(benchmark::State& state)
{
    Settings settings(Folder() / "settings");
    for (int i = 0; i < 500; ++i)
        settings.SetString(Format("Record_{0}", i), std::string(1000, char('a' + i % 26)));
    settings.SetString("Photos", std::string(std::size_t(state.range(0)) * 1000, 'x'));
    int number = 0;
    double longest = 0;
    for (auto _ : state) {
        settings.SetInt("Gold", ++number);
        const auto start = std::chrono::steady_clock::now();
        settings.Save();
        const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        state.SetIterationTime(seconds);
        longest = std::max(longest, seconds);
        Workers::Finish();
        Workers::Update();
    }
    std::filesystem::remove_all(Folder());
    state.counters["longest_ms"] = longest * 1000;
}
BENCHMARK(SaveSettings)->Arg(1)->Arg(1000)->Unit(benchmark::kMillisecond)->UseManualTime();

}
