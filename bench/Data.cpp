#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Workers.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"

#include <benchmark/benchmark.h>
#include <chrono>

using namespace Engine;
using namespace Kit;

namespace {

std::filesystem::path Folder()
{
    return Folders::Temporary() / "lumara-bench";
}

// The game's own tables, from the call to the last row.
void ReadTables(benchmark::State& state)
{
    AssetRoots::Add(PROJECT_FOLDER);
    for (auto _ : state) {
        Tables tables;
        GameTables::Read(tables);
        if (tables.All<Lumara::QelShopInfo>().empty())
            state.SkipWithError("a table is empty");
    }
    state.SetItemsProcessed(std::int64_t(state.iterations() * Lumara::QelDataTableNameList::DataTableNames.size()));
}
BENCHMARK(ReadTables)->Unit(benchmark::kMillisecond)->UseRealTime();

// What a frame pays for a save: 500 keys with records of a kilobyte, and one of so many kilobytes.
void SaveSettings(benchmark::State& state)
{
    Qel::QelSettingHelper settings(Folder() / "settings");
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
