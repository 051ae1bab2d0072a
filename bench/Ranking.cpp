#include "bench/Services.h"
#include "bench/Stage.h"

#include "engine/base/Files.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/Template.h"
#include "engine/motion/MotionFile.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelScrollList.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/QelRankingCell.h"
#include "game/Modules/UI/Ranking/View/QelRankingForm.h"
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
    Qel::QelSettingHelper& settings = *QelGameEntryBase::Setting;
    const std::int64_t then = QelTimeUtils::CurrentTimeMillis() - std::int64_t(hoursAgo * double(QelTimeUtils::HourMillis));
    QelRankingStorageData ranking;
    ranking.LastAddScoreTime = then;
    ranking.EndTime = then + 40 * QelTimeUtils::DayMillis;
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

// Swipes through a series' list at two screens a second; what isn't in view must cost nothing.
void ScrollRanking(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    BeginAgain();
    const std::string modules = "Assets/GameMain/CResources/Modules/";
    Engine::AssetRoots::Add(PROJECT_FOLDER "/build/content");
    Engine::Templates::SetPartsFolder(modules + "Common/Parts");
    Engine::MotionFile::SetModulesFolder(modules);
    for (const char* color :
         {"cream", "paper", "rose", "lilac", "gold", "lagoon", "scrim", "coral", "coral_dark", "leaf", "sky"})
        Engine::DefineColor(color, {});
    std::vector<RankingBoard::Row> rows;
    for (int i = 0; i < int(state.range(0)); ++i)
        rows.push_back({"Somebody" + std::to_string(i), i % 10, i % 4, 10'000 - i, i == 20});

    const std::string path = modules + "Ranking/Prefabs/RankingForm.xml";
    const Engine::Node& form = Engine::Templates::Get(path);
    Engine::Node* view =
        form.Find("Content/mScrollViewBg/Box/Window/ScrollViewBox/Host/HostScrollView")->Clone(stage.Canvas());
    auto* list = view->Get<Qel::QelScrollList>();
    Engine::Scope filler;
    list->onCellForRowAtIndexPath = {
        &filler, [&, owner = form.Get<QelRankingForm>()](int index, Engine::Node*, Qel::UICell* cell) {
            static_cast<QelRankingCell*>(cell)->ShowView(rows[std::size_t(index)], RankingTypeE::HostRanking, index,
                                                         owner, {});
        }};
    list->SetChildCount(int(rows.size()));
    stage.Frame();
    float way = 0;
    for (auto _ : state) {
        way = way + 64 > list->ContentSize().y - view->Size().y ? 0 : way + 64;
        list->ScrollView()->SetOffset({0, way});
        stage.Frame();
    }
    stage.Clear();
}
BENCHMARK(ScrollRanking)->Arg(50)->Arg(1000)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}
