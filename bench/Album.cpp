#include "bench/Services.h"
#include "bench/Stage.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/Template.h"
#include "engine/motion/MotionFile.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/UI/QelScrollList.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Photo/View/QelPhotoThemeCell.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <fstream>
#include <malloc.h>
#include <thread>

using namespace Engine;
using namespace Lumara;
using Qel::QelGameEntryBase;
namespace fs = std::filesystem;

namespace {

constexpr const char* Modules = "Assets/GameMain/CResources/Modules/";

// What the program really uses.
double Megabytes()
{
    malloc_trim(0);
    std::ifstream memory("/proc/self/statm");
    double all = 0, resident = 0;
    memory >> all >> resident;
    return resident * 4096 / (1 << 20);
}

// How long this thread has worked so far, whatever else the machine does.
double Seconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// So many photographs that the player owns, each with a file of its own.
class Album : public Object
{
public:
    explicit Album(int count)
    {
        const fs::path baked = fs::path(PROJECT_FOLDER) / "build/content" / Modules / "Lumaras/Main/L";
        const fs::path root = fs::temp_directory_path() / "lumara-bench-album";
        const fs::path folder = root / Modules / "Lumaras/Bench/L";
        fs::create_directories(folder);
        AssetRoots::Add(root);
        const std::vector<std::string> files = Files::List(baked);
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        for (int i = 0; i < count; ++i) {
            QelPhotoInfoDaily row;
            row.ImageName = std::to_string(i);
            row.FilePath = "Bench";
            auto& photo = mPhotos.emplace_back(std::make_unique<QelPhotoData>());
            photo->InitData(row, QelPhotoModules::Daily);
            const fs::path link = folder / (row.ImageName + ".jpg");
            if (!fs::exists(link))
                fs::create_symlink(baked / files[std::size_t(i) % files.size()], link);
        }
        QelPhotoService::Instance().RequestCollect(QelPhotoModules::Daily, 0, 0); // they share a number
    }

    void Show(int index, QelPhotoThemeCell& cell) { cell.SetData(mPhotos[std::size_t(index)].get(), nullptr); }

private:
    std::vector<std::unique_ptr<QelPhotoData>> mPhotos;
};

// Swipes through the album, two screens a second, while its pictures come in. They are decoded beside the frames as on
// a phone, so a frame counts for the time that it takes, and there are sixty a second.
void ScrollAlbum(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    Bench::SetUpServices();
    Templates::SetPartsFolder(std::string(Modules) + "Common/Parts");
    MotionFile::SetModulesFolder(Modules);
    for (const char* color : {"cream", "paper", "rose", "lilac", "gold", "scrim"})
        DefineColor(color, {});
    Album album(int(state.range(0)));
    const std::string path = std::string(Modules) + "Photo/Prefabs/PhotoThemeListForm.xml";
    Node* view = Templates::Get(path).Find("Content/ScrollView")->Clone(stage.Canvas());
    auto* list = view->Get<Qel::QelScrollList>();
    list->FillWith(&album, &Album::Show);
    list->SetChildCount(int(state.range(0)));
    stage.Frame();
    Clock::Simulate(false); // else each frame would wait for the workers

    const auto& kept = QelGameEntryBase::ResourceLoader->CacheDatas();
    float way = 0;
    double longest = 0;
    std::size_t mostKept = 0;
    for (auto _ : state) {
        way = way + 64 > list->ContentSize().y - view->Size().y ? 0 : way + 64;
        list->ScrollView()->SetOffset({0, way});
        const double start = Seconds();
        stage.Frame();
        const double time = Seconds() - start;
        state.SetIterationTime(time);
        longest = std::max(longest, time);
        mostKept = std::max(mostKept, std::size_t(kept.Count()));
        std::this_thread::sleep_for(std::chrono::duration<double>(1 / 60.0 - time));
    }
    Clock::Simulate(true);
    state.counters["longest ms"] = longest * 1000;
    state.counters["pictures kept"] = double(mostKept);
    const double open = Megabytes();
    QelGameEntryBase::ResourceLoader->UnspawnAllCacheData();
    stage.Clear();
    stage.Frame();
    state.counters["MB given back"] = open - Megabytes();
}
BENCHMARK(ScrollAlbum)->Arg(100)->Arg(2000)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMicrosecond);

}
