#include "bench/Services.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "kit/Tables.h"

#include <benchmark/benchmark.h>

using namespace Lumara;
using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace {

constexpr int Opponents = 1000;

// As a game that was closed a while ago left it: a ranking that runs, with a thousand opponents.
void StoreRanking(double hoursAgo)
{
    Kit::Settings& settings = *QelGameEntryBase::Setting;
    const std::int64_t then = QelTimeUtils::CurrentTimeMillis() - std::int64_t(hoursAgo * 3'600'000);
    QelRankingStorageData ranking;
    ranking.LastAddScoreTime = then;
    ranking.EndTime = then + 40 * std::int64_t(86'400'000);
    settings.SetObject("RankingStorageKey", ranking);

    const auto& all = QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>();
    for (const QelPhotoSeriesInfo& series : all) {
        SeriesRankingStorage board;
        for (int i = 0; i < Opponents / int(all.size()); ++i) {
            RankingUserData& user = board.RankingUserDataList.emplace_back();
            user.Id = user.Name = "Somebody" + std::to_string(i);
            user.GiftValue = float(1000 - i);
            user.AddScoreWeight = 50;
        }
        settings.SetObject("SeriesRankingStorageKey_" + std::to_string(series.Id()), board);
    }
    settings.Save();
}

void BeginAgain()
{
    Bench::SetUpServices();
    Qel::QelInstances::ForgetAll();
    while (QelPlayerService::Instance().GetLevel() < 8)
        QelPlayerService::Instance().LevelUp();
}

// A second of play with a thousand opponents.
void RankingSecond(benchmark::State& state)
{
    BeginAgain();
    StoreRanking(0);
    QelRankingService& ranking = QelRankingService::Instance();
    if (!ranking.IsActivityOpen())
        return state.SkipWithError("it isn't open");
    for (auto _ : state) {
        QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + 1000);
        ranking.UpdataTimes();
    }
}
BENCHMARK(RankingSecond)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// The ranking's part of a start after a month.
void RankingAfterAMonth(benchmark::State& state)
{
    for (auto _ : state) {
        state.PauseTiming();
        BeginAgain();
        StoreRanking(30 * 24);
        state.ResumeTiming();
        QelRankingService::Instance();
    }
}
BENCHMARK(RankingAfterAMonth)->Iterations(20)->Unit(benchmark::kMillisecond);

}
