#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

#include <optional>
#include <string>
#include <vector>

namespace Engine {
class Node;
}

namespace Lumara {

enum class HoleShape : int
{
    Rectangle = 0,
    Circle = 1
};
enum class TipShape : int
{
    None = 0,
    Finger = 1,
    Arrow = 2
};
enum class TipDir : int
{
    Top = 0,
    Bottom = 1,
    Left = 2,
    Right = 3,
    VBottom = 4
};

// What a tap does while a step is shown.
enum class GuideIntensity : int
{
    weak = 0,   // the next step comes, wherever it was
    strong = 1, // only what shows through the holes can be tapped; whoever began the guide ends it
    And = 2,    // the guide ends, and what shows through a hole is tapped as well
};

// A hole in the dark sheet over the screen.
struct HoleData
{
    Engine::Vec2 position; // of its centre, in the world
    Engine::Vec2 size;
    HoleShape shape = HoleShape::Rectangle;
    std::string txtKey{};
    TipShape tipShape = TipShape::None;
};

// The finger or arrow that points at something. A finger slides to its target, unless that is one of the two below.
struct GdTipImgData
{
    static constexpr float Stays = -10000, Holds = -11000; // for both coordinates of the target

    TipShape shape = TipShape::None;
    TipDir tipDir = TipDir::Top;
    float sourcePosx = 0, sourcePosy = 0; // in the world
    float targetPosx = Stays, targetPosy = Stays;
    Engine::Vec2 size{}; // of what it points at; the last hole's where it is zero
};

struct NewGuideData
{
    std::vector<HoleData> holeDatas; // the first four count
    std::string txtKey;
    std::optional<GdTipImgData> tipData;
    Lumara::GuideIntensity guideIntensity = Lumara::GuideIntensity::weak;
    bool IsCustomizeTipPos = false; // else the text stands beside the first hole
    Engine::Vec2 CustomizeTipPos;
    Engine::Ref<const Engine::Node> target{}; // the only way on; a strong step ends once it can't be tapped any more
};

// What a new player is told, step by step.
struct NGStepsData
{
    std::vector<NewGuideData> newGuideDatas;
    Engine::Action callback{}; // after the last step
};

}
