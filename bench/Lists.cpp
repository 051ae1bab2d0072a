#include "bench/Allocations.h"
#include "bench/Stage.h"

#include "engine/input/ScrollView.h"
#include "engine/layout/Template.h"
#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

class BenchCell : public Qel::UICell
{
public:
    void OnCreated() override { name = Child<Text>("Txt_Name"); }
    Text* name = nullptr;
};
const RegisteredComponent<BenchCell> sBenchCell("BenchCell");

class Filler : public Object
{
public:
    void Show(int index, BenchCell& cell) { cell.name->SetText(names[index % 100]); }

    std::string names[100];
};

// Swipes through a list at two screens a second; the cost must not depend on how long it is.
void ScrollList(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    Templates::Define("BenchList.xml", R"(
        <Node anchor="Fill" with="Raycaster ScrollView QelScrollList" viewport="Viewport" content="Viewport/Content" rowSpace="16">
          <Node name="Viewport" anchor="Fill" with="RectMask"><Node name="Content">
            <Image sprite="Common/cell" w="1000" h="150" with="BenchCell">
              <Image sprite="Common/ic_gift" size="100" x="-400"/>
              <Text name="Txt_Name" style="Heading" w="600" h="80"/>
              <Image sprite="Common/btn_leaf" w="180" h="90" x="380" with="Button"/>
            </Image>
          </Node></Node>
        </Node>)");
    Filler filler;
    for (int i = 0; i < 100; ++i)
        filler.names[i] = "Player " + std::to_string(i);
    auto* list = Templates::Instantiate("BenchList.xml", stage.Canvas())->Get<Qel::QelScrollList>();
    list->FillWith(&filler, &Filler::Show);
    list->SetChildCount(int(state.range(0)));
    auto scroll = [&stage, list, way = 0.0f]() mutable {
        way = way + 64 > list->ContentSize().y - 1920 ? 0 : way + 64;
        list->ScrollView()->SetOffset({0, way});
        stage.Frame();
    };
    for (int i = 0; i < 300; ++i)
        scroll();
    const std::size_t allocations = Bench::Allocations();
    for (auto _ : state)
        scroll();
    state.counters["allocations"] = double(Bench::Allocations() - allocations);
    state.counters["quads"] = stage.LastFrame().quads;
}
BENCHMARK(ScrollList)->Arg(100)->Arg(10000)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}
