#include "bench/Allocations.h"
#include "bench/Stage.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/layout/Template.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

Image* AddSprite(Node* parent, const std::string& sprite, Vec2 place)
{
    Image* image = Node::Create("Sprite", parent)->Add<Image>();
    image->SetHasOwnSize(true);
    image->SetSpriteName(sprite);
    image->GetNode()->SetAnchoredPosition(place);
    return image;
}

// A full board: 60 shelf parts, 300 goods, 60 counters, and 20 goods on their way.
std::vector<Node*> FillBoard(Node* canvas)
{
    std::vector<Node*> moving;
    for (int i = 0; i < 60; ++i)
        AddSprite(canvas, "Common_Icon/1110", {float(i % 6) * 170 - 425, float(i / 6) * 170 - 765});
    for (int i = 0; i < 300; ++i) {
        const std::string name =
            "Common_Icon/" + std::to_string(1 + i % 3) + std::to_string(1 + i / 3 % 4) + "0" + std::to_string(i % 5);
        Image* good = AddSprite(canvas, name, {float(i % 15) * 70 - 490, float(i / 15) * 90 - 855});
        if (i % 15 == 0)
            moving.push_back(good->GetNode());
    }
    for (int i = 0; i < 60; ++i) {
        Text* text = Node::Create("Text", canvas)->Add<Text>();
        text->SetStyle("Number");
        text->SetText(std::to_string(i % 10));
        text->GetNode()->SetAnchoredPosition({float(i % 6) * 170 - 425, float(i / 6) * 170 - 765});
    }
    return moving;
}

void BusyBoard(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    const std::vector<Node*> moving = FillBoard(stage.Canvas());
    const auto move = [&moving] {
        for (Node* node : moving)
            node->SetAnchoredPosition(node->AnchoredPosition() + Vec2{Clock::FrameCount() % 2 ? 3.0f : -3.0f, 0});
    };
    for (int i = 0; i < 100; ++i) {
        move();
        stage.Frame();
    }
    const std::size_t allocations = Bench::Allocations();
    for (auto _ : state) {
        move();
        stage.Frame();
    }
    state.counters["allocations"] = double(Bench::Allocations() - allocations);
    state.counters["draw calls"] = stage.LastFrame().drawCalls;
    state.counters["quads"] = stage.LastFrame().quads;
}
BENCHMARK(BusyBoard)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

void StillBoard(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    FillBoard(stage.Canvas());
    for (int i = 0; i < 100; ++i)
        stage.Frame();
    for (auto _ : state)
        stage.Frame();
    state.counters["geometry sent"] = stage.LastFrame().sentGeometry;
}
BENCHMARK(StillBoard)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

// As long as what was clicked last is there, the pointer watches it.
void ClickedBoard(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    stage.Canvas()->Add<Raycaster>();
    Node* behind = Node::Create("Behind", stage.Canvas());
    behind->Stretch();
    behind->Add<Image>()->SetIsRayTarget(true);
    behind->Add<Button>();
    FillBoard(stage.Canvas());
    for (int i = 0; i < 100; ++i)
        stage.Frame();
    Pointer::Press({500, 900}, 1);
    Pointer::Release({500, 900}, 1);
    for (auto _ : state)
        Pointer::Update();
}
BENCHMARK(ClickedBoard)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

// From the call to the first picture: a dialog of 200 nodes.
void OpenForm(benchmark::State& state)
{
    Bench::Stage& stage = Bench::Stage::Instance();
    stage.Clear();
    std::string layout = "<Node anchor=\"Fill\">";
    for (int i = 0; i < 50; ++i) {
        layout +=
            R"(<Image sprite="Common/panel_card" w="300" h="120"><Image sprite="Common/btn_leaf" w="200" h="90" with="Button">
                     <Text style="Button" text="Button )" +
            std::to_string(i) + R"(" anchor="Fill"/><Image sprite="Common/ic_coin"/></Image></Image>)";
    }
    Templates::Define("Bench.xml", layout + "</Node>");
    for (auto _ : state) {
        Node* form = Templates::Instantiate("Bench.xml", stage.Canvas());
        stage.Frame();
        state.PauseTiming();
        form->Destroy();
        stage.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenForm)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}
